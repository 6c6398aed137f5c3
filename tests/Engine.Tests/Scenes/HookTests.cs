using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI;

namespace Hexbond.Engine.Tests.Scenes;

public sealed class HookTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly List<string> _journal = [];

    public void Dispose() => _host.Dispose();

    [Fact]
    public void AWholeLifeRunsInOrder()
    {
        var owner = AddProbe("a").Owner;
        _host.Step(2);
        owner.Active = false;
        _host.Step();
        owner.Active = true;
        _host.Step();
        _host.Engine.Dispose();

        Assert.Equal(
            "create enable start update late update late disable enable update late quit disable destroy",
            string.Join(' ', _journal.Select(entry => entry[2..])));
    }

    /// <summary>The object a does something awkward in a hook; b stands beside it. Two frames follow.</summary>
    [Theory]
    [InlineData(
        "create", "destroy a", "a.create a.destroy b.create b.enable | b.start b.update b.late | b.update b.late")]
    [InlineData(
        "enable", "destroy a",
        "a.create a.enable a.disable a.destroy b.create b.enable | b.start b.update b.late | b.update b.late")]
    [InlineData(
        "start", "switch a off",
        "a.create a.enable b.create b.enable | a.start a.disable b.start b.update b.late | b.update b.late")]
    [InlineData(
        "start", "destroy b",
        "a.create a.enable b.create b.enable | a.start b.disable b.destroy a.update a.late | a.update a.late")]
    [InlineData(
        "update", "destroy a",
        "a.create a.enable b.create b.enable"
        + " | a.start b.start a.update a.disable a.destroy b.update b.late"
        + " | b.update b.late")]
    [InlineData(
        "update", "destroy b",
        "a.create a.enable b.create b.enable | a.start b.start a.update b.disable b.destroy a.late | a.update a.late")]
    [InlineData(
        "update", "add c",
        "a.create a.enable b.create b.enable"
        + " | a.start b.start a.update c.create c.enable b.update a.late b.late"
        + " | c.start a.update b.update c.update a.late b.late c.late")]
    [InlineData(
        "start", "add c",
        "a.create a.enable b.create b.enable"
        + " | a.start c.create c.enable b.start c.start a.update b.update c.update a.late b.late c.late"
        + " | a.update b.update c.update a.late b.late c.late")]
    [InlineData(
        "late", "switch a off and on",
        "a.create a.enable b.create b.enable"
        + " | a.start b.start a.update b.update a.late a.disable a.enable b.late"
        + " | a.update b.update a.late b.late")]
    [InlineData("create", "fail", "a.create b.create b.enable | b.start b.update b.late | b.update b.late")]
    [InlineData(
        "update", "fail",
        "a.create a.enable b.create b.enable"
        + " | a.start b.start a.update b.update a.late b.late"
        + " | a.update b.update a.late b.late")]
    public void AwkwardOrdersLeaveNothingHalfDone(string hook, string deed, string expected)
    {
        AddProbe("a", hook, probe => Do(deed, probe));
        AddProbe("b");
        _journal.Add("|");
        _host.Step();
        _journal.Add("|");
        _host.Step();

        Assert.Equal(expected, string.Join(' ', _journal));
        Assert.Equal(deed == "fail" ? 1 : 0, _host.Entries.Count);
    }

    [Fact]
    public void WhoHasNothingToStartIsUpdatedBeforeItsFirstPicture()
    {
        var last = new Last();
        _host.Engine.Scenes.Create("A").Add(
            new Probe { Name = "a", Journal = [], DeedAt = "update", Deed = probe => probe.Owner.Add(last) });
        _host.Step();
        Assert.Equal(1, last.Updates);
    }

    [Fact]
    public void DestroyingAParentFromAChildsLastHookEndsEachOnce()
    {
        var parent = AddProbe("a").Owner;
        var child = parent.AddChild("child");
        child.Add(new Probe { Name = "b", Journal = _journal, DeedAt = "disable", Deed = _ => parent.Destroy() });
        _journal.Clear();

        child.Destroy();

        Assert.Equal(["b.disable", "a.disable", "a.destroy", "b.destroy"], _journal);
        Assert.True(parent.IsDestroyed);
        Assert.Throws<ObjectDisposedException>(() => parent.AddChild("late"));
    }

    [Fact]
    public void ComponentsReachEachOtherToTheEnd()
    {
        var owner = _host.Engine.Scenes.Create("a");
        var group = owner.Add<CanvasGroup>();
        CanvasGroup? found = null;
        owner.Add(
            new Probe
            {
                Name = "a",
                Journal = _journal,
                DeedAt = "destroy",
                Deed = probe => found = probe.Owner.Get<CanvasGroup>(),
            });
        owner.Destroy();
        Assert.Same(group, found);
    }

    private Probe AddProbe(string name, string deedAt = "", Action<Probe>? deed = null) => (Probe)_host.Engine.Scenes
        .Create(name).Add(new Probe { Name = name, Journal = _journal, DeedAt = deedAt, Deed = deed });

    private void Do(string deed, Probe probe)
    {
        switch (deed)
        {
            case "destroy a": probe.Owner.Destroy(); break;
            case "destroy b": _host.Engine.Scenes.Find("b")!.Destroy(); break;
            case "switch a off": probe.Owner.Active = false; break;
            case "switch a off and on":
                probe.Enabled = false;
                probe.Enabled = true;
                break;
            case "add c": AddProbe("c"); break;
            default: throw new InvalidOperationException("failed on purpose");
        }
    }

    private sealed class Last : Component
    {
        public int Updates { get; private set; }

        protected override void OnLateUpdate() => Updates++;
    }
}
