namespace Hexbond.Simulation.Battle.Units.Properties;

/// <summary>The names of a hero's values. Rates are in percent unless they say otherwise.</summary>
public static class HeroProperty
{
    public const string Hp = "Hp";
    public const string Mp = "Mp";
    public const string MpRestore = "MpRestore";
    public const string MoveSpeed = "MoveSpeed";

    /// <summary>A factor on how long attacks take: more is slower.</summary>
    public const string AttackSpeed = "AttackSpeed";

    public const string AttackAD = "Attack_AD";
    public const string AttackAP = "Attack_AP";
    public const string Armor = "Armor";
    public const string SpellResistance = "SpellResistance";
    public const string DodgeRate = "DodgeRate";

    /// <summary>How many of 1000 hits are critical.</summary>
    public const string Crit = "Crit";

    /// <summary>Thousandths of the damage that a critical hit deals.</summary>
    public const string CritTimes = "CritTimes";

    /// <summary>How often a hit goes past this hero's own armour.</summary>
    public const string BlindArmorRate = "Blind_Armor_Rate";

    public const string ADDamageReductionRate = "AD_Damage_Reduction_Rate";
    public const string SkillReductionRate = "Skill_Reduction_Rate";
    public const string Shield = "Shield";
    public const string SpellShield = "SpellShield";
    public const string AttackADBloodsucking = "Attack_AD_Bloodsucking";
    public const string SkillBloodsucking = "Skill_Bloodsucking";
    public const string SkillDamageRatio = "SkillDamageRatio";
}
