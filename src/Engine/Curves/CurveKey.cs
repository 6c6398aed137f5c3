namespace Hexbond.Engine.Curves;

/// <summary>A point that a curve goes through, and how steeply it arrives and leaves.</summary>
public readonly record struct CurveKey(float Time, float Value, float InSlope = 0, float OutSlope = 0);
