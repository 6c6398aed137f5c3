using Hexbond.Engine.Graphics;

namespace Hexbond.Game.Presentation.BindPoints;

/// <summary>Moves one number of a material to a target at an even pace, within 0 and 1.</summary>
internal sealed class MaterialDissolve(Material material, string variableName, float target, float seconds)
{
    private readonly float _start = material.GetFloat(variableName);

    /// <summary>Returns whether there is more to do.</summary>
    public bool Step(float deltaTime)
    {
        if (seconds == 0)
        {
            material.Set(variableName, target);
            return false;
        }

        var delta = (target - _start) * deltaTime / seconds;
        if (delta == 0)
            return true;
        var value = material.GetFloat(variableName) + delta;
        material.Set(variableName, delta < 0 ? MathF.Max(value, 0) : MathF.Min(value, 1));
        return delta < 0 ? value > target : value < target;
    }
}
