using Hexbond.Engine.Sound.Playing;

namespace Hexbond.Engine.Sound.Music;

/// <summary>Music as it is written: notes in the order that they begin.</summary>
internal sealed class Tune : SoundSource
{
    private readonly Lazy<Task<Recording>> _recording;

    public Tune() => _recording = new Lazy<Task<Recording>>(() => Task.FromResult(new TuneRecorder(this).Begin()));

    public IReadOnlyList<TuneNote> Notes { get; init; } = [];

    /// <summary>In beats.</summary>
    public double Length { get; init; }

    /// <summary>Beats a minute.</summary>
    public float Tempo { get; init; } = 100;
    public float Volume { get; init; } = 1;
    public float Room { get; init; } = 0.2f;

    /// <summary>Whether it begins anew at its end.</summary>
    public bool Repeats { get; init; } = true;

    public override Task<Recording> Record() => _recording.Value;
}
