using Hexbond.Engine.Scenes;
using Hexbond.Engine.Timing;

namespace Hexbond.Engine.Tests.Timing;

public sealed class MainThreadTests : IDisposable
{
    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void WhatAFrameAwaitsGoesOnInAFrame()
    {
        var worker = _host.Engine.Scenes.Create("worker").Add<Worker>();
        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                _host.Step();
                return worker.Threads.Count == 2;
            },
            TimeSpan.FromSeconds(20)));
        Assert.All(worker.Threads, thread => Assert.Equal(Environment.CurrentManagedThreadId, thread));
    }

    [Fact]
    public void PostedWorkThatFailsOrPostsAgainHoldsNothingUp()
    {
        var runs = 0;
        void Again()
        {
            runs++;
            _host.Engine.MainThread.Post(Again);
        }

        _host.Engine.MainThread.Post(() => throw new InvalidOperationException("lost"));
        _host.Engine.MainThread.Post(Again);
        _host.Engine.MainThread.Forget(Task.FromException(new InvalidOperationException("forgotten")));
        _host.Step(3);
        Assert.Equal(3, runs);
        Assert.Equal(["forgotten", "lost"], _host.Entries.Select(entry => entry.Text));
    }

    [Fact]
    public void AnObjectMayGoWhileItsCodeWaits()
    {
        var sleeper = _host.Engine.Scenes.Create("sleeper").Add<Sleeper>();
        _host.Step();
        sleeper.Owner.Destroy();
        _host.Step(20);
        Assert.False(sleeper.WokeUp);
        Assert.Empty(_host.Entries);
    }

    private sealed class Sleeper : Component
    {
        public bool WokeUp { get; private set; }

        protected override async void OnStart()
        {
            await Host.Routines.Start([Wait.Seconds(1)], Owner);
            WokeUp = true;
        }
    }

    private sealed class Worker : Component
    {
        public List<int> Threads { get; } = [];

        protected override async void OnStart()
        {
            Threads.Add(Environment.CurrentManagedThreadId);
            await Task.Run(() => Thread.Sleep(1));
            Threads.Add(Environment.CurrentManagedThreadId);
        }
    }
}
