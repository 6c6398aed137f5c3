using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Tests.Scenes;

/// <summary>Writes down its hooks, and can do something in one of them.</summary>
internal sealed class Probe : Component
{
    public required List<string> Journal { get; init; }
    public required string Name { get; init; }
    public string DeedAt { get; init; } = "";
    public Action<Probe>? Deed { get; set; }

    protected override void OnCreate() => Note("create");

    protected override void OnEnable() => Note("enable");

    protected override void OnStart() => Note("start");

    protected override void OnUpdate() => Note("update");

    protected override void OnLateUpdate() => Note("late");

    protected override void OnDisable() => Note("disable");

    protected override void OnDestroy() => Note("destroy");

    protected override void OnQuit() => Note("quit");

    private void Note(string hook)
    {
        Journal.Add($"{Name}.{hook}");
        if (hook != DeedAt || Deed is not { } deed)
            return;
        Deed = null;
        deed(this);
    }
}
