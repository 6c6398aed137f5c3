using Hexbond.Engine.Audio.Synthesis;

namespace Hexbond.Engine.Audio.Music;

/// <summary>
/// A part of a tune while it is read. Lines that stand together sound together; after an empty line the tune goes on.
/// </summary>
/// <param name="beats">In a bar.</param>
internal sealed class TunePart(double beats)
{
    private readonly List<TuneNote> _notes = [];
    private readonly Dictionary<TuneVoice, (int First, int End)> _held = [];
    private int _bars;

    public IReadOnlyList<TuneNote> Notes => _notes;

    /// <summary>In beats.</summary>
    public double Length { get; private set; }

    /// <summary>Adds the bars of one voice. The tokens in a bar divide its time equally.</summary>
    public void Add(TuneVoice voice, string[] bars)
    {
        if (_bars != 0 && _bars != bars.Length)
            throw new FormatException($"'{voice.Name}' has {bars.Length} bars where the line above has {_bars}.");
        _bars = bars.Length;
        for (var i = 0; i < bars.Length; i++)
        {
            // "%" is the bar before once more.
            if (bars[i].Trim() == "%" && i > 0)
                bars[i] = bars[i - 1];
            var tokens = bars[i].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            for (var j = 0; j < tokens.Length; j++)
                Add(voice, tokens[j], Length + (i + (double)j / tokens.Length) * beats, beats / tokens.Length);
        }
    }

    public void EndLines()
    {
        Length += _bars * beats;
        _bars = 0;
    }

    private void Add(TuneVoice voice, string token, double begin, double length)
    {
        if (token == "-")
        {
            var (first, end) = _held.GetValueOrDefault(voice);
            for (var i = first; i < end; i++)
                _notes[i] = _notes[i] with { Length = _notes[i].Length + length };
            return;
        }

        var before = _notes.Count;
        if (token != ".")
        {
            foreach (var name in token.TrimEnd('!').Split('+'))
            {
                var pitch = name == "x" ? voice.Instrument.Note.Frequency : NoteName.ToFrequency(name);
                _notes.Add(new TuneNote(voice, pitch, begin, length, token.EndsWith('!')));
            }
        }

        _held[voice] = (before, _notes.Count);
    }
}
