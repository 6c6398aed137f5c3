using Hexbond.Engine.Audio.Synthesis;

namespace Hexbond.Engine.Audio.Music;

/// <summary>Renders a tune into a clip, a beat at a time, so that it can be heard long before it is finished.</summary>
internal sealed class TuneRenderer(Tune tune)
{
    private const float Accent = 1.35f;
    private const double TimingJitter = 0.006; // seconds that a player may be late
    private const float TailSeconds = 5; // how long notes go on after the last beat, at most

    private readonly Dictionary<(SoundRecipe, Note), float[]> _noteCache = [];
    private readonly Random _random = new(1);
    private readonly double _framesPerBeat = 60.0 / tune.Tempo * AudioClip.SampleRate;
    private float[] _ahead = []; // what was played already and will sound from this beat on

    /// <summary>The clip, which goes on growing in the background.</summary>
    public AudioClip Begin()
    {
        var end = (int)(tune.Length * _framesPerBeat);
        var clip = new AudioClip(end + (int)(TailSeconds * AudioClip.SampleRate), tune.Repeats ? end : 0);
        Task.Run(() => Play(clip));
        return clip;
    }

    private void Play(AudioClip clip)
    {
        var reverb = new Reverb();
        var next = 0;
        for (int beat = 0, begin = 0; begin < clip.Length; beat++)
        {
            var end = Math.Min(clip.Length, (int)((beat + 1) * _framesPerBeat));
            var count = 2 * (end - begin);
            EnsureCapacity(count);
            for (; next < tune.Notes.Count && tune.Notes[next].Begin < beat + 1; next++)
                Add(tune.Notes[next], begin);
            var finished = _ahead.AsSpan(0, count);
            reverb.AddTo(finished, tune.ReverbMix);
            clip.Append(finished);
            _ahead.AsSpan(count).CopyTo(_ahead);
            _ahead.AsSpan(_ahead.Length - count).Clear();
            begin = end;
        }
    }

    private void Add(TuneNote note, int begin)
    {
        var voice = note.Voice;
        var samples = Play(voice.Instrument, new Note(note.Pitch, (float)(note.Length * 60 / tune.Tempo)));
        var at = 2 * Math.Max(
            0, (int)(note.Begin * _framesPerBeat + _random.NextDouble() * TimingJitter * AudioClip.SampleRate) - begin);
        EnsureCapacity(at + samples.Length);
        var volume =
            tune.Volume * voice.Volume * (note.IsAccented ? Accent : 1) * (0.92f + 0.08f * _random.NextSingle());
        float left = volume * MathF.Min(1, 1 - voice.Pan), right = volume * MathF.Min(1, 1 + voice.Pan);
        var there = _ahead.AsSpan(at);
        for (var i = 0; i < samples.Length; i += 2)
        {
            there[i] += left * samples[i];
            there[i + 1] += right * samples[i + 1];
        }
    }

    private void EnsureCapacity(int length)
    {
        if (_ahead.Length < length)
            Array.Resize(ref _ahead, length);
    }

    /// <summary>Renders each note once and caches it: tunes repeat themselves a lot.</summary>
    private float[] Play(SoundRecipe instrument, Note note)
    {
        if (!_noteCache.TryGetValue((instrument, note), out var samples))
            _noteCache[(instrument, note)] = samples = instrument.Play(note);
        return samples;
    }
}
