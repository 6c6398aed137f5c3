using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Interface.Arranging;

/// <summary>What one child wants from the stack that it stands in.</summary>
public sealed class StackItem : Component
{
    /// <summary>Its share of the room that is left over; 0 keeps its own size.</summary>
    public float Grow { get; set; }

    /// <summary>True: it stays where it is, and the others close up.</summary>
    public bool Ignore { get; set; }
}
