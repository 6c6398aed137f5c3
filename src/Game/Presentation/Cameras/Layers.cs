namespace Hexbond.Game.Presentation.Cameras;

/// <summary>The layers by which cameras choose what they show.</summary>
public static class Layers
{
    public const int Default = 0;

    /// <summary>Units, bullets and effects.</summary>
    public const int Battle = 8;

    /// <summary>What a cut scene shows in their place.</summary>
    public const int Story = 9;
}
