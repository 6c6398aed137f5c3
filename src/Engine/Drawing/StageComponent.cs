using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Drawing;

/// <summary>A component that is seen, lights or looks while it is switched on.</summary>
public abstract class StageComponent : Component
{
    protected override void OnEnable() => Host.Stage.Enter(this);

    protected override void OnDisable() => Host.Stage.Leave(this);
}
