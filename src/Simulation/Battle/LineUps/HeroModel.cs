using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Battle.Units.Properties;

namespace Hexbond.Simulation.Battle.LineUps;

/// <summary>The hero in a slot of a line-up.</summary>
public sealed class HeroModel : NumericalBase
{
    private HeroEntity? _heroEntity;

    /// <summary>The row of the hero table.</summary>
    public int Id { get; set => Change(ref field, value); }

    /// <summary>What the hero brings into a fight on top of its table row.</summary>
    public NumericalProperty TotalProperty { get; } = new();

    public static HeroModel Create(int id) => new() { Id = id };

    /// <summary>The unit that fights for this slot, once there was one.</summary>
    public HeroEntity? GetHeroEntity() => _heroEntity;

    public void SetHeroEntity(HeroEntity heroEntity) => _heroEntity = heroEntity;
}
