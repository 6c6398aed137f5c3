namespace Hexbond.Engine.Audio.Synthesis;

/// <summary>Takes away what is higher or lower than a pitch, and may let that pitch itself sing.</summary>
internal struct StateVariableFilter
{
    private float _band;
    private float _low;
    private float _open;
    private float _damping;
    private float _scale;

    /// <param name="resonance">How much the pitch itself sings: 0.7 not at all, 10 like a whistle.</param>
    public void SetCutOff(float cutOff, float resonance)
    {
        _open = MathF.Tan(MathF.PI * Math.Clamp(cutOff, 10, 0.45f * AudioClip.SampleRate) / AudioClip.SampleRate);
        _damping = 1 / resonance;
        _scale = 1 / (1 + _open * (_open + _damping));
    }

    public float LowPass(float sample)
    {
        Step(sample, out _, out var low);
        return low;
    }

    public float HighPass(float sample)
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
