using Hexbond.Engine.Sound.Playing;
using Hexbond.Engine.Sound.Synthesis;

namespace Hexbond.Engine.Sound.Music;

/// <summary>
/// Plays a tune into a recording, a beat at a time, so that it can be heard long before it is finished.
/// </summary>
internal sealed class TuneRecorder(Tune tune)
{
    private const float Accent = 1.35f;
    private const double Looseness = 0.006; // seconds that a player may be late
    private const float RingingSeconds = 5; // how long notes go on after the last beat, at most

    private readonly Dictionary<(SoundRecipe, Note), float[]> _played = [];
    private readonly Random _random = new(1);
    private readonly double _framesOfBeat = 60.0 / tune.Tempo * Recording.Rate;
    private float[] _ahead = []; // what was played already and will sound from this beat on

    /// <summary>The recording, which goes on growing in the background.</summary>
    public Recording Begin()
    {
        var end = (int)(tune.Length * _framesOfBeat);
        var recording = new Recording(end + (int)(RingingSeconds * Recording.Rate), tune.Repeats ? end : 0);
        Task.Run(() => Play(recording));
        return recording;
    }

    private void Play(Recording recording)
    {
        var reverb = new Reverb();
        var next = 0;
        for (int beat = 0, begin = 0; begin < recording.Length; beat++)
        {
            var end = Math.Min(recording.Length, (int)((beat + 1) * _framesOfBeat));
            var count = 2 * (end - begin);
            Reach(count);
            for (; next < tune.Notes.Count && tune.Notes[next].Begin < beat + 1; next++)
                Add(tune.Notes[next], begin);
            var finished = _ahead.AsSpan(0, count);
            reverb.AddTo(finished, tune.Room);
            recording.Append(finished);
            _ahead.AsSpan(count).CopyTo(_ahead);
            _ahead.AsSpan(_ahead.Length - count).Clear();
            begin = end;
        }
    }

    private void Add(TuneNote note, int begin)
    {
        var voice = note.Voice;
        var samples = Play(voice.Instrument, new Note(note.Pitch, (float)(note.Length * 60 / tune.Tempo)));
        var at = 2 * Math.Max(0, (int)(note.Begin * _framesOfBeat + _random.NextDouble() * Looseness * Recording.Rate) - begin);
        Reach(at + samples.Length);
        var volume = tune.Volume * voice.Volume * (note.IsAccented ? Accent : 1) * (0.92f + 0.08f * _random.NextSingle());
        float left = volume * MathF.Min(1, 1 - voice.Pan), right = volume * MathF.Min(1, 1 + voice.Pan);
        var there = _ahead.AsSpan(at);
        for (var i = 0; i < samples.Length; i += 2)
        {
            there[i] += left * samples[i];
            there[i + 1] += right * samples[i + 1];
        }
    }

    private void Reach(int length)
    {
        if (_ahead.Length < length)
            Array.Resize(ref _ahead, length);
    }

    /// <summary>Plays each note once and remembers it: tunes repeat themselves a lot.</summary>
    private float[] Play(SoundRecipe instrument, Note note)
    {
        if (!_played.TryGetValue((instrument, note), out var samples))
            _played[(instrument, note)] = samples = instrument.Play(note);
        return samples;
    }
}
