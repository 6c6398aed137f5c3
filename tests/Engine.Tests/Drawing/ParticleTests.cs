using Hexbond.Engine.Drawing.Particles;

namespace Hexbond.Engine.Tests.Drawing;

public class ParticleTests
{
    [Fact]
    public void Children_start_and_stop_with_their_parent()
    {
        using EngineHost host = new EngineHost(new EngineOptions());
        var parent = host.Scenes.Create("Effect").Add<ParticleEmitter>();
        var child = parent.Owner.AddChild("Sparks").Add<ParticleEmitter>();
        child.Look = new ParticleLook { Burst = 5, Rate = 100, MinSeconds = 1, MaxSeconds = 1 };
        child.Rate = 2;
        parent.Play();
        host.Step(0.1);
        Assert.Equal(10 + 20, child.Particles.Length);

        parent.Stop();
        host.Step(0.5);
        Assert.Equal(30, child.Particles.Length);
        Assert.True(child.IsAlive);
        host.Step(0.6);
        Assert.False(child.IsAlive);
    }
}
