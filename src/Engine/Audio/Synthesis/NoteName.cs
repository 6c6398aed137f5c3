using System.Globalization;

namespace Hexbond.Engine.Audio.Synthesis;

/// <summary>Reads names of notes, such as "A4", "F#5" or "Bb2".</summary>
internal static class NoteName
{
    private const string Letters = "C D EF G A B"; // a letter's index is its distance from C in semitones

    /// <summary>In Hz, in equal temperament with A4 at 440.</summary>
    /// <exception cref="FormatException">The text names no note.</exception>
    public static float ToFrequency(string name)
    {
        var semitones = name.Length is 2 or 3 && name[0] != ' ' ? Letters.IndexOf(name[0]) : -1;
        var sign = name.Length < 3 ? 0 : name[1] switch { '#' => 1, 'b' => -1, _ => 99 };
        if (semitones < 0 || sign == 99
            || !int.TryParse(name[^1..], NumberStyles.None, CultureInfo.InvariantCulture, out var octave))
            throw new FormatException($"'{name}' is no note.");
        return 440 * MathF.Pow(2, (semitones + sign - 9) / 12f + octave - 4);
    }
}
