using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Tests.Lockstep;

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
}
