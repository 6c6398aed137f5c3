using System.Text;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Tests.Lockstep;

[Collection(nameof(LogCapture))]
public class EntityTests
{
    private readonly TestWorld _world = TestWorld.Running();
    private readonly List<string> _diary = [];

    [Fact]
    public void AnEntityLivesAndDiesInTheGivenOrder()
    {
        var states = new List<EntityState>();
        var callbacks = new EntityCallbacks(e => states.Add(e.EntityState), e => states.Add(e.EntityState));
        var unit = _world.Entities.CreateEntity<TestUnit>(1, _diary, callbacks: callbacks);
        states.Add(unit.EntityState);
        _world.StepOnce();
        _world.Loop(TestWorld.Step);

        unit.DoEntityDead();
        unit.DoEntityDead();
        states.Add(unit.EntityState);
        Assert.Same(unit, _world.Entities.GetEntity(unit.Id));
        _world.StepOnce();

        Assert.Equal(["1 awake", "1 start", "1 step", "1 update", "1 dead", "1 after dead"], _diary);
        Assert.Equal(
            [EntityState.Summoning, EntityState.Survival, EntityState.Survival, EntityState.MarkDead], states);
        Assert.Empty(_world.Entities.GetAllEntities());
        Assert.Equal(EntityState.Wait, unit.EntityState);
    }

    [Fact]
    public void AFrozenEntityRests()
    {
        var unit = _world.Entities.CreateEntity<TestUnit>(1, _diary);
        _diary.Clear();
        unit.DoFrozen();
        unit.DoFrozen();
        _world.StepOnce();
        _world.Loop(TestWorld.Step);
        unit.DoUnFrozen();
        _world.StepOnce();
        Assert.Equal(["1 frozen", "1 thawed", "1 step"], _diary);
    }

    [Fact]
    public void AnInactiveComponentSitsOutOneStep()
    {
        var unit = _world.Entities.CreateEntity<TestUnit>(1);
        var component = unit.GetComponent<DiaryComponent>()!;
        component.OnEntityDead();
        _world.StepOnce();
        Assert.True(component.IsActive);
    }

    [Fact]
    public void AReusedEntityBeginsAfresh()
    {
        var first = _world.Entities.CreateEntity<TestUnit>(1, _diary);
        first.AttachEntityComponent(typeof(TransformComponent));
        first.ComponentData.Put("key", 1);
        first.transform.deg = 90;
        first.DoFrozen();
        first.DoUnFrozen();
        first.DoEntityDead();
        _world.StepOnce();

        var second = _world.Entities.CreateEntity<TestUnit>(2);
        Assert.Same(first, second);
        Assert.Null(second.GetComponent<TransformComponent>());
        Assert.False(second.ComponentData.ContainsKey("key"));
        Assert.Equal(new LTransform().forward, second.transform.forward);
        Assert.Equal((2, 2 + 30_000_000, false), (second.EntityId, second.EntityTypeId, second.IsFrozen));
    }

    [Fact]
    public void ComponentsThatAreAttachedTogetherAreAllInitialisedBeforeOneStarts()
    {
        var unit = _world.Entities.CreateEntity<TestUnit>(1, _diary);
        _diary.Clear();
        unit.AttachEntityComponent(typeof(Early), typeof(Late), typeof(Early), typeof(TransformComponent));
        Assert.Equal(
            "init Early, init Late, init Early, start Early, start Late, start Early", string.Join(", ", _diary));

        // The second of a class is refused, and that stops it.
        Assert.True(unit.GetTypeComponent<Late>()!.IsActive);
        Assert.Null(unit.GetComponent<TransformComponent>());
    }

    [Fact]
    public void GizmosReachTheLivingEvenWhenFrozen()
    {
        _world.Entities.CreateEntity<TestUnit>(1, _diary).DoFrozen();
        _world.Entities.CreateEntity<TestUnit>(2, _diary).OnEntityJoinReborn();
        _diary.Clear();
        _world.OnDrawGizmos();
        Assert.Equal(["1 gizmos"], _diary);
    }

    [Fact]
    public void AnEntityOutsideOfABattleCountsMinusOneAndDrawsNoPrime()
    {
        var (unit, idx, text) = (new TestUnit(), 3, new StringBuilder());
        unit.DumpStr(text, "");
        Assert.Equal((-1, 3, 0), (unit.GetHash(ref idx), idx, text.Length));
    }

    [Fact]
    public void ACopyOfSharedValuesGoesItsOwnWay()
    {
        var data = new ComponentData();
        data.Put("a", 1);
        var copy = new ComponentData(data);
        data.Put("a", "text");
        Assert.Equal((typeof(int), null), (copy.GetKeyType("a"), copy.GetKeyType("b")));
        copy.PutAll(data);
        Assert.Equal("text", copy.Get<string>("a"));
    }

    private class Early : BaseComponent
    {
        public override void OnInit(BaseEntity entity)
        {
            base.OnInit(entity);
            Write("init");
        }

        public override void OnStart() => Write("start");

        private void Write(string step) => ((List<string>)Entity.CustomData!).Add($"{step} {GetType().Name}");
    }

    private sealed class Late : Early;
}
