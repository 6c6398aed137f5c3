namespace Hexbond.Engine.UI.Windows;

/// <summary>The manager on the UI root, which every window without a manager of its own falls back to.</summary>
public abstract class GlobalWindowManagerBase : WindowManager
{
    /// <exception cref="NotFoundException">No scene has one.</exception>
    public static GlobalWindowManagerBase Find(EngineHost host) =>
        host.Scenes.FindAll<GlobalWindowManagerBase>().FirstOrDefault()
        ?? throw new NotFoundException("Not found the GlobalWindowManager.");
}

/// <inheritdoc cref="GlobalWindowManagerBase"/>
public sealed class GlobalWindowManager : GlobalWindowManagerBase;
