namespace Hexbond.Simulation.Data.Rows;

/// <summary>The shape of a collider.</summary>
public enum ShapeEnum
{
    Sphere = 0,
    Capsule = 1,
    Sector = 2,
    Cylinder = 3,
    None = 4,
    Box = 5,
    Circle = 6,
    Annulus = 7,
    Fan = 8,
    AnnulusFan = 9,
}
