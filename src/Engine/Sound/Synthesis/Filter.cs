using Hexbond.Engine.Sound.Playing;

namespace Hexbond.Engine.Sound.Synthesis;

/// <summary>Takes away what is higher or lower than a pitch, and may let that pitch itself sing.</summary>
internal struct Filter
{
    private float _band;
    private float _low;
    private float _open;
    private float _damping;
    private float _scale;

    /// <param name="peak">How much the pitch itself sings: 0.7 not at all, 10 like a whistle.</param>
    public void Tune(float pitch, float peak)
    {
        _open = MathF.Tan(MathF.PI * Math.Clamp(pitch, 10, 0.45f * Recording.Rate) / Recording.Rate);
        _damping = 1 / peak;
        _scale = 1 / (1 + _open * (_open + _damping));
    }

    public float KeepBelow(float sample)
    {
        Step(sample, out _, out var low);
        return low;
    }

    public float KeepAbove(float sample)
    {
        Step(sample, out var high, out _);
        return high;
    }

    private void Step(float sample, out float high, out float low)
    {
        high = (sample - (_open + _damping) * _band - _low) * _scale;
        var band = _open * high + _band;
        low = _open * band + _low;
        _band = _open * high + band;
        _low = _open * band + low;
    }
}
