using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Simulation.Tests.Content;

internal static class SkillRules
{
    public const int Attack = 1;
    public const int Skill = 2;

    public static IEnumerable<string> Check(ContentTables content) => content.Check<DRSkill>(
        ("SkillType is 1 for an attack or 2 for a skill", row => row.SkillType is Attack or Skill),
        ("APCost is 0 for an attack and 100 for a skill", row => row.APCost == (row.SkillType == Attack ? 0 : 100)),
        ("SkillTime is longer than SpellTime", row => row.SkillTime > row.SpellTime && row.SpellTime >= 0),
        ("Range is at least 1", row => row.Range >= 1),
        ("BulletID names a bullet", row => content.Has<DRBulletData>(row.BulletID)),
        ("SpellEffectID names an effect, or is 0", row => content.HasOrNone<DREffectData>(row.SpellEffectID)),
        ("AudioID names a skill's sound, or is 0", row => row.AudioID == 0 || HasSound(row.AudioID)),
        ("SkillDesID1 and SkillDesID2 are texts, if it is a skill", row =>
            row.SkillType == Attack || (content.HasText(row.SkillDesID1) && content.HasText(row.SkillDesID2))),
        ("An attack's bullet flies at an enemy", row =>
            row.SkillType != Attack
            || (content.Find<DRBulletData>(row.BulletID) is { TargetTeam: TargetTeamEnum.Enemy } bullet
                && bullet.BulletMoveType == BulletMoveEnum.StraightMove)),
        ("Damage, ApDamage and Apeffect are 0 when the bullet helps friends, or it hurts them", row =>
            content.Find<DRBulletData>(row.BulletID) is null or { TargetTeam: TargetTeamEnum.Enemy }
            || (row.Damage == 0 && row.ApDamage == 0 && row.Apeffect == 0)));

    // Short ones stand together in one file; a tune has its own.
    private static bool HasSound(int id) =>
        ContentTables.HasFile($"sounds/skills/{id}.tune")
        || ContentTables.Read("sounds/skills.xml").Contains($"<sound name=\"{id}\"");
}
