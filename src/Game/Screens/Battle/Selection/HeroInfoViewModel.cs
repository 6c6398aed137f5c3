using System.Globalization;
using Hexbond.Engine.Graphics2D;
using Hexbond.Game.App;
using Hexbond.Game.App.Localization;
using Hexbond.Game.App.Windows;
using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Game.Screens.Battle.Selection;

/// <summary>All that the tables say about one hero. Nothing in it changes.</summary>
public sealed class HeroInfoViewModel : OptionBase
{
    private readonly DRHero _hero;
    private readonly DRSkill _attack;
    private readonly DRSkill _skill;

    public HeroInfoViewModel(GameEntry gameEntry, int heroID) : base(gameEntry)
    {
        _hero = gameEntry.DataTable.RequireDataRow<DRHero>(heroID);
        _attack = gameEntry.DataTable.RequireDataRow<DRSkill>(_hero.Skill[0]);
        _skill = gameEntry.DataTable.RequireDataRow<DRSkill>(_hero.Skill[1]);
    }

    public Sprite? HeroIcon => GameEntry.UISprite($"HeadIcon/{_hero.SpritePath}_s");
    public Sprite? FetterIcon1 => GameEntry.SmallFetterIcon(_hero.Fetter[0]);
    public Sprite? FetterIcon2 => GameEntry.SmallFetterIcon(_hero.Fetter[1]);
    public Sprite? SKillIcon => GameEntry.SkillIcon(_skill);
    public string HeroName => Language.LOC_CONTENT(_hero.HeroDesID1);
    public string HeroType => Language.LOC_CONTENT(_hero.HeroDesID2);
    public string SkillName => Language.LOC_CONTENT(_skill.SkillDesID1);
    public string SkillDes => Language.LOC_CONTENT(_skill.SkillDesID2);

    public string Hp => _hero.Hp.ToText();
    public string Damage => _hero.Damage.ToText();
    public string Def => _hero.Def.ToText();
    public string SpellResist => _hero.SpellResist.ToText();
    public string Range => _attack.Range.ToText();

    /// <summary>The seconds that one attack takes.</summary>
    public string AttackSpeed => (_attack.SkillTime / 1000f).ToString(CultureInfo.InvariantCulture);

    public string CriRate => Percent(_hero.CriRate);
    public string CriTimes => Percent(_hero.CriTimes);

    public string HpTitle => Language.LOC_TEXT("battle23");
    public string DamageTitle => Language.LOC_TEXT("battle24");
    public string DefTitle => Language.LOC_TEXT("battle25");
    public string SpellResistTitle => Language.LOC_TEXT("battle26");
    public string AttackSpeedTitle => Language.LOC_TEXT("battle27");
    public string RangeTitle => Language.LOC_TEXT("battle28");
    public string CriRateTitle => Language.LOC_TEXT("battle29");
    public string CriTimesTitle => Language.LOC_TEXT("battle30");

    private LanguageComponent Language => GameEntry.Language;

    private static string Percent(int thousandths) => (thousandths / 10).ToText() + "%";
}
