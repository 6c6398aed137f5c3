using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Graphics;

/// <summary>A mesh, emitter, light or camera: it is on the <see cref="Stage"/> while it is enabled.</summary>
public abstract class StageComponent : Component
{
    protected override void OnEnable() => Host.Stage.Add(this);

    protected override void OnDisable() => Host.Stage.Remove(this);
}
