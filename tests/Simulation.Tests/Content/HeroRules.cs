using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Simulation.Tests.Content;

internal static class HeroRules
{
    public static IEnumerable<string> Check(ContentTables content) => content.Check<DRHero>(
        ("UnitName, Path and SpritePath are filled in", row =>
            row.UnitName != "" && row.Path != "" && row.SpritePath != ""),
        ("Path names a figure", row => ContentTables.HasFile($"Art/Entities/{row.Path}.look.json")),
        ("HeroDesID1 is the text of a name, and the next one a line about the hero", row =>
            content.HasText(row.HeroDesID1) && content.HasText(row.HeroDesID1 + 1)),
        ("HeroDesID2 is the text of a role", row => content.HasText(row.HeroDesID2)),
        ("Skill names two skills, first the attack", row =>
            row.Skill.Count == 2
            && content.Find<DRSkill>(row.Skill[0]) is { SkillType: SkillRules.Attack }
            && content.Find<DRSkill>(row.Skill[1]) is { SkillType: SkillRules.Skill }),
        ("Fetter names at least two fetters", row =>
            row.Fetter.Count >= 2 && row.Fetter.TrueForAll(content.Has<DRFetter>)),
        ("Hp, Damage, BodyScale and MoveSpeed are above 0", row =>
            row.Hp > 0 && row.Damage > 0 && row.BodyScale > 0 && row.MoveSpeed > 0),
        ("Def, Ap and SpellResist are not below 0", row => row.Def >= 0 && row.Ap >= 0 && row.SpellResist >= 0),
        ("DodgeRate lies between 0 and 100", row => row.DodgeRate is >= 0 and <= 100),
        ("CriRate lies between 0 and 1000", row => row.CriRate is >= 0 and <= 1000),
        ("CriTimes is at least 1000", row => row.CriTimes >= 1000));
}
