namespace Hexbond.Simulation.Lockstep.Entities;

/// <summary>The kind of an entity; its number is part of <see cref="BaseEntity.EntityTypeId"/>.</summary>
public enum EntityType
{
    SCENE = 1,
    HERO = 2,
    MONSTER = 3,
    BOSS = 4,
    SKILL = 5,
    CHARGE_ENERGY_SKILL = 6,
    COLLIDER = 7,
    BULLET = 8,
    EFFECT = 9,
    BUFF = 10,
    SceneStaticWall = 11,
    SceneTrigger = 12,
    MonsterGroup = 13,
    SceneInteractive = 14,
    WarningIndicator = 15,
    Weakness = 16,
    DropItem = 17,
    Shield = 18,
}
