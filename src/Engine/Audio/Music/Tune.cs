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

    /// <summary>Beats a minute.</summary>
    public float Tempo { get; init; } = 100;
    public float Volume { get; init; } = 1;
    public float ReverbMix { get; init; } = 0.2f;

    /// <summary>Whether it begins anew at its end.</summary>
    public bool Repeats { get; init; } = true;

    public override Task<AudioClip> Render() => _clip.Value;
}

/// <summary>One note of a tune; places and lengths are in beats.</summary>
internal sealed record TuneNote(TuneVoice Voice, float Pitch, double Begin, double Length, bool IsAccented);

/// <summary>Who plays a line of a tune: an instrument, how loud, and where it sits from -1, left, to 1, right.</summary>
internal sealed record TuneVoice(string Name, SoundRecipe Instrument, float Volume, float Pan);
