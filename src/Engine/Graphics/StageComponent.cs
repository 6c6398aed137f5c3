using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Graphics;

/// <summary>A component that is seen, lights or looks while it is switched on.</summary>
public abstract class StageComponent : Component
{
    protected override void OnEnable() => Host.Stage.Add(this);

    protected override void OnDisable() => Host.Stage.Remove(this);
}
