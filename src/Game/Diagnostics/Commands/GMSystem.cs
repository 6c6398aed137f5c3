using System.Reflection;
using Hexbond.Engine;
using Hexbond.Engine.Input;
using Hexbond.Engine.Scenes;
using Hexbond.Game.App;

namespace Hexbond.Game.Diagnostics.Commands;

/// <summary>Opens the <see cref="DebugConsole"/> at F2.</summary>
public sealed class GMSystem : Component
{
    public SceneObject? ConsoleTemplate { get; set; }

    /// <summary>Where the console looks for commands when it is made.</summary>
    public List<Assembly> CommandAssemblies { get; } = [typeof(GMSystem).Assembly];

    /// <summary>Made at the first F2.</summary>
    public DebugConsole? ConsoleView { get; private set; }

    /// <summary>The engine's own system, which outlives all scenes. A new one has no template yet.</summary>
    public static GMSystem Current(EngineHost host)
    {
        if (host.Services.TryResolve<GMSystem>() is not { IsDestroyed: false } system)
            host.Services.Register(system = host.Scenes.Permanent.Create(nameof(GMSystem)).Add<GMSystem>());
        return system;
    }

    public static void Initialize(EngineHost host) => Current(host);

    /// <summary>Makes F2 work, with the game's own layout and the commands of further assemblies.</summary>
    public static GMSystem Install(EngineHost host, params Assembly[] commandAssemblies)
    {
        var system = Current(host);
        system.ConsoleTemplate = host.Assets.Load<SceneObject>(AssetUtility.GetUIFormAsset("Console/DebugConsole"));
        system.CommandAssemblies.AddRange(commandAssemblies);
        return system;
    }

    /// <summary>Makes the console, closed, unless there is one.</summary>
    public void InitConsoleView()
    {
        if (ConsoleView is not null)
            return;
        if (ConsoleTemplate is null)
        {
            Host.Log.Info("没有找到控制台预设..");
            return;
        }

        ConsoleView = ConsoleTemplate.Instantiate(Owner).Get<DebugConsole>()!;
        ConsoleView.Close();
        ConsoleView.LoadCommands(CommandAssemblies.Distinct());
    }

    public void Close() => ConsoleView?.Close();

    /// <summary>Destroys the console with its history. F2 makes a new one.</summary>
    public void Dismiss()
    {
        ConsoleView?.Owner.Destroy();
        ConsoleView = null;
    }

    protected override void OnUpdate()
    {
        if (!Host.Input.WasPressed(Key.F2))
            return;
        InitConsoleView();
        ConsoleView?.Open();
    }
}

/// <summary>Starts the <see cref="GMSystem"/> with the scene that holds this.</summary>
public sealed class Initiate : Component
{
    protected override void OnStart() => GMSystem.Initialize(Host);
}
