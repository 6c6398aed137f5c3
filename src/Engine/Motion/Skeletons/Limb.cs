namespace Hexbond.Engine.Motion.Skeletons;

/// <summary>
/// Two bones that reach for wherever their end bone is put: a leg whose foot stays on the ground while the hips move.
/// </summary>
public readonly record struct Limb(int Upper, int Lower, int End);
