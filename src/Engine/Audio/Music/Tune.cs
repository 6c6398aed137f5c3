using Hexbond.Engine.Audio.Synthesis;

namespace Hexbond.Engine.Audio.Music;

/// <summary>Music as it is written: notes in the order that they begin.</summary>
internal sealed class Tune : SoundSource
{
    private readonly Lazy<Task<AudioClip>> _clip;

    public Tune() => _clip = new Lazy<Task<AudioClip>>(() => Task.FromResult(new TuneRenderer(this).Begin()));

    public IReadOnlyList<TuneNote> Notes { get; init; } = [];

    /// <summary>In beats.</summary>
    public double Length { get; init; }

    /// <summary>In BPM.</summary>
    public float Tempo { get; init; } = 100;
    public float Volume { get; init; } = 1;
    public float ReverbMix { get; init; } = 0.2f;

    /// <summary>Whether it loops.</summary>
    public bool Repeats { get; init; } = true;

    public override Task<AudioClip> Render() => _clip.Value;
}

/// <summary>One note of a tune: its pitch in Hz, its start and length in beats.</summary>
internal sealed record TuneNote(TuneVoice Voice, float Pitch, double Begin, double Length, bool IsAccented);

/// <summary>A track of a tune: its instrument, volume and pan (-1 left, 1 right).</summary>
internal sealed record TuneVoice(string Name, SoundRecipe Instrument, float Volume, float Pan);
