using Hexbond.Engine.Graphics;

namespace Hexbond.Game.Presentation.BodyEffects;

/// <summary>How a unit looks while it is invisible.</summary>
public sealed class InvisibleData
{
    public Material? InvisibleMaterial { get; set; }
}
