using System.Reflection;
using Hexbond.Rounds;
using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Lockstep.Entities;
using Hexbond.Simulation.Tests.Lockstep;

namespace Hexbond.Simulation.Tests.Battle;

[Collection(nameof(LogCapture))]
public class ListenerGuardTests
{
    [Fact]
    public void AFightGoesTheSameWayWhenItsListenerAlwaysThrows()
    {
        using var log = new LogCapture();
        for (var seed = 0; seed < 5; seed++)
        {
            log.Lines.Clear();
            var round = SampleRound.Random(seed);
            Assert.Equal(round.Play(), round.Play(DispatchProxy.Create<IBattleListener, Thrower>()));
            Assert.Single(log.Lines, line => line.Contains($"{nameof(IBattleListener.PlayAnimation)} broke"));
        }
    }

    /// <summary>The interface has a body for every call, so one that the guard lacks would vanish silently.</summary>
    [Fact]
    public void EveryCallReachesTheListener()
    {
        using var log = new LogCapture();
        var world = new TestWorld(GameSetup.New(1, DispatchProxy.Create<IBattleListener, Thrower>()));
        foreach (var method in typeof(IBattleListener).GetMethods())
        {
            method.Invoke(world.Listener, new object?[method.GetParameters().Length]);
            Assert.Contains(log.Lines, line => line.Contains($"{method.Name} broke"));
        }
    }

    [Fact]
    public void AValueChangesThoughItsFollowerThrows()
    {
        using var log = new LogCapture();
        var hp = PropertyData.Create(10, isAllowRefreshData: true);
        hp.PropertyChanged += (_, _) => throw new InvalidOperationException();
        hp.Addition(-1);
        Assert.Equal(8, hp.Addition(-1));
        Assert.Single(log.Lines);
    }

    public class Thrower : DispatchProxy
    {
        protected override object? Invoke(MethodInfo? targetMethod, object?[]? args) =>
            throw new InvalidOperationException($"{targetMethod!.Name} broke");
    }
}
