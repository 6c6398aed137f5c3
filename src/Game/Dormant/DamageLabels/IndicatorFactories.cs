using System.Numerics;
using Hexbond.Engine.Scenes;
using Quaternion = System.Numerics.Quaternion;

namespace Hexbond.Game.Dormant.DamageLabels;

/// <summary>
/// Makes the objects of a pool of bars or indicators from a template, and parks those that come back.
/// </summary>
public abstract class IndicatorFactory(SceneObject template, SceneObject? parent) : IPoolFactory
{
    public SceneObject Create() => template.Instantiate(parent);

    public void Reset(SceneObject returned)
    {
        returned.Active = false;
        returned.Name = template.Name + " - Back";
        returned.Transform.Position = Vector3.Zero;
        returned.Transform.Rotation = Quaternion.Identity;
    }
}

public sealed class HPBarViewFactory(SceneObject template, SceneObject parent) : IndicatorFactory(template, parent);

public sealed class DamageTextFactory(SceneObject template, SceneObject parent) : IndicatorFactory(template, parent);

public sealed class WeaknessBarFactory(SceneObject template, SceneObject parent) : IndicatorFactory(template, parent);

public sealed class SkillIndicatorViewFactory(SceneObject template, SceneObject parent)
    : IndicatorFactory(template, parent);

public sealed class WarnRingIndicatorViewFactory(SceneObject template, SceneObject parent)
    : IndicatorFactory(template, parent);

/// <summary>Its objects stand at the top of the scene.</summary>
public sealed class WeaknessHitLineFactory(SceneObject template) : IndicatorFactory(template, parent: null);

/// <summary>Its objects stand at the top of the scene.</summary>
public sealed class WeaknessSquareFactory(SceneObject template) : IndicatorFactory(template, parent: null);
