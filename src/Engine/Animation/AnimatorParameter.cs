namespace Hexbond.Engine.Animation;

/// <summary>A named value of an animator: a float, int or bool, or a trigger (true until it is reset).</summary>
public sealed class AnimatorParameter(string name, AnimatorParameterKind kind, float initial = 0)
{
    public string Name { get; } = name;
    public AnimatorParameterKind Kind { get; } = kind;
    public float Default { get; } = initial;
    public float Value { get; internal set; } = initial;
}

public enum AnimatorParameterKind
{
    Float,
    Int,
    Bool,
    Trigger,
}
