using System.Globalization;
using Hexbond.Game.App.Localization;
using Hexbond.Simulation.Battle;

namespace Hexbond.Game.Screens.Battle;

/// <summary>Texts that several of the battle's screens build alike.</summary>
internal static class BattleTexts
{
    /// <summary>
    /// One of a run of texts whose keys end in consecutive numbers; null for a number outside the run.
    /// </summary>
    /// <param name="language">The player's language.</param>
    /// <param name="prefix">The keys without their number.</param>
    /// <param name="first">The number in the first key.</param>
    /// <param name="count">How many keys there are.</param>
    /// <param name="number">Which one is wanted, from 1.</param>
    public static string? Nth(this LanguageComponent language, string prefix, int first, int count, int number) =>
        number >= 1 && number <= count ? language.LOC_TEXT(prefix + ToText(first + number - 1)) : null;

    /// <summary>"First fight" to "Fifth fight".</summary>
    public static string? FightTitle(this LanguageComponent language, int fight) =>
        language.Nth("formation", first: 1, count: 5, fight);

    /// <summary>"Round one" to "Round three".</summary>
    public static string? RoundTitle(this LanguageComponent language, int round) =>
        language.Nth("battle", first: 4, count: GameCfg.MaxRound, round);

    /// <summary>"Continuing in 3", with the seconds in the place of the text's own digit.</summary>
    public static string CountdownLine(this LanguageComponent language, int seconds) => string.Concat(
        language.LOC_TEXT("battle12").Select(letter => letter is >= '1' and <= '5' ? ToText(seconds) : $"{letter}"));

    public static string ToText(this int number) => number.ToString(CultureInfo.InvariantCulture);

    public static string ToText(this long number) => number.ToString(CultureInfo.InvariantCulture);
}
