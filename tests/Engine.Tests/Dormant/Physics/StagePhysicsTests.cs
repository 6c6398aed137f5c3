using System.Numerics;
using Hexbond.Engine.Dormant.Physics;

namespace Hexbond.Engine.Tests.Dormant.Physics;

public sealed class StagePhysicsTests : IDisposable
{
    private readonly TestHost _host = new();

    private StagePhysics Physics => _host.Engine.Physics;

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData("box", 0, 0, 4.5f)]
    [InlineData("box", 45, 0, 4.293f)]
    [InlineData("box", 0, 0.6f, null)]
    [InlineData("sphere", 0, 0.3f, 4.6f)]
    [InlineData("sphere", 0, 0.6f, null)]
    [InlineData("capsule", 0, 0.4f, 4.5f)]
    [InlineData("capsule", 0, 0.8f, 4.6f)]
    [InlineData("capsule", 90, 0, 4f)]
    [InlineData("capsule", 90, 0.6f, null)]
    public void ARayNamesWhatItMeetsFirst(string kind, float roll, float height, float? distance)
    {
        var near = Place(Create(kind), new Vector3(5, 0, 0));
        near.Transform.EulerAngles = new Vector3(0, 0, roll);
        var wall = Place(new BoxCollider { Size = new Vector3(2, 9, 9) }, new Vector3(9, 0, 0));

        var hit = Physics.Raycast(new Vector3(0, height, 0), Vector3.UnitX * 3, 20)!.Value;

        Assert.Same(distance is null ? wall.Owner : near.Owner, hit.Owner);
        Assert.Equal(distance ?? 8, hit.Point.X, 0.001f);
        Assert.Null(Physics.Raycast(new Vector3(0, height, 0), Vector3.UnitX, hit.Distance - 0.01f));
        Assert.Same(wall, Physics.Raycast(near.Transform.Position, Vector3.UnitX, 20)?.Collider);
    }

    [Theory]
    [InlineData("box", 1.2f, 1.22f)]
    [InlineData("sphere", 1.2f, 1.22f)]
    [InlineData("capsule", 1.2f, 1.22f)]
    public void ATurnedBoxOverlapsWithItsEdge(string kind, float touching, float apart)
    {
        var collider = Place(Create(kind), Vector3.Zero);
        var turned = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI / 4);

        Assert.Equal([collider], Physics.OverlapBox(Vector3.UnitX * touching, new Vector3(0.5f), turned));
        Assert.Empty(Physics.OverlapBox(Vector3.UnitX * apart, new Vector3(0.5f), turned));
    }

    [Fact]
    public void ABodyReportsItsTouchesUntilTheSimulationIsSwitchedOff()
    {
        var ball = Place(new SphereCollider(), Vector3.Zero);
        ball.Owner.Add<Rigidbody>().Velocity = Vector3.UnitX * 5;
        var gate = Place(new BoxCollider { IsTrigger = true }, Vector3.UnitX * 2);
        Place(new BoxCollider(), Vector3.UnitX * 5);
        List<string> heard = [];
        gate.TriggerEnter += _ => heard.Add("gate");
        ball.TriggerEnter += _ => heard.Add("in");
        ball.TriggerExit += _ => heard.Add("out");
        ball.CollisionEnter += _ => heard.Add("bump");
        var steps = 0;
        Physics.FixedUpdate += () => steps++;

        _host.Step(10, 0.101);
        Physics.AutoSimulation = false;
        _host.Step(10, 0.1);

        Assert.Equal(["in", "gate", "out", "bump"], heard);
        Assert.Equal(5, ball.Transform.Position.X, 0.001f);
        Assert.Equal(100, steps);
    }

    [Fact]
    public void ACharacterFallsClimbsAStepAndSlidesAlongAWall()
    {
        Place(new BoxCollider { Size = new Vector3(40, 1, 40) }, new Vector3(0, -0.5f, 0));
        Place(new BoxCollider { Size = new Vector3(8, 0.4f, 40) }, new Vector3(6, 0, 0));
        Place(new BoxCollider { Size = new Vector3(1, 9, 40) }, new Vector3(5, 0, 0));
        var walker = Place(new CharacterController { Center = Vector3.UnitY }, Vector3.UnitY);

        for (var frame = 0; frame < 200; frame++)
        {
            _host.Step(1, 0.02);
            walker.SimpleMove(new Vector3(2, 0, 1));
        }

        Assert.True(walker.IsGrounded);
        Assert.Equal(0, Vector3.Distance(new Vector3(4, 0.2f, 4), walker.Transform.Position), 0.05f);
    }

    private static Collider Create(string kind) =>
        kind switch { "box" => new BoxCollider(), "sphere" => new SphereCollider(), _ => new CapsuleCollider() };

    private T Place<T>(T collider, Vector3 position) where T : Collider
    {
        _host.Engine.Scenes.Create("Thing").Add(collider).Transform.Position = position;
        return collider;
    }
}
