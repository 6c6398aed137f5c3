namespace Hexbond.Engine.Motion.Skeletons;

public enum AnimatorParameterKind
{
    Float,
    Int,
    Bool,
    Trigger,
}
