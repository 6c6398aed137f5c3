namespace Hexbond.Simulation.Dormant.Bodies;

/// <summary>The kinds of body, for deciding which touch each other.</summary>
[Flags]
public enum CollsionLayer
{
    Everything = -1,
    Default = 1,
    Layer1 = 2,
    Layer2 = 4,
    Layer3 = 8,
    Layer4 = 16,
    Layer5 = 32,
}
