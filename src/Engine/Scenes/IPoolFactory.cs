namespace Hexbond.Engine.Scenes;

/// <summary>Makes the objects of a pool and gets them ready for their next turn.</summary>
public interface IPoolFactory
{
    SceneObject Create();

    /// <summary>Called when an object comes back.</summary>
    void Reset(SceneObject returned) => returned.Active = false;

    /// <summary>False for an object that must not be handed out again.</summary>
    bool IsUsable(SceneObject idle) => !idle.IsDestroyed;

    void Destroy(SceneObject surplus) => surplus.Destroy();
}
