namespace Hexbond.Engine.Motion.Skeletons;

public readonly record struct ClipKey(float Time, Pose Pose);
