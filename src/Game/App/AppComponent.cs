using Hexbond.Engine.Scenes;

namespace Hexbond.Game.App;

/// <summary>A component that can reach the client it belongs to.</summary>
public abstract class AppComponent : Component
{
    public GameEntry GameEntry => field ??= GameEntry.Of(Host);
}
