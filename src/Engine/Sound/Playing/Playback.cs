namespace Hexbond.Engine.Sound.Playing;

/// <summary>One run through a recording, from its beginning until it ends or has faded away.</summary>
internal sealed class Playback(Task<Recording> recording)
{
    private int _frame;
    private bool _hasLooped;
    private float _volume = 1;
    private float _fade;

    public bool IsOver { get; private set; }

    /// <summary>Whether a loop begins anew at its end.</summary>
    public bool Loops { get; set; } = true;

    /// <summary>Even a sound that stops at once needs a few milliseconds, or it would click.</summary>
    public void FadeOut(float seconds) => _fade = MathF.Max(_fade, 1 / (seconds * Recording.Rate));

    public void AddTo(Span<float> stereo)
    {
        if (!recording.IsCompletedSuccessfully)
        {
            // Nobody has heard anything yet that would have to fade.
            IsOver = recording.IsCompleted || _fade > 0;
            return;
        }
        Recording samples = recording.Result;
        for (int i = 0; i < stereo.Length && !IsOver; i += 2)
        {
            // When the maker is late, the sound waits for it.
            if (_frame >= samples.Finished && _frame < samples.Length)
                return;
            AddFrame(samples, ref stereo[i], ref stereo[i + 1]);
        }
    }

    private void AddFrame(Recording samples, ref float left, ref float right)
    {
        if (_frame == samples.LoopLength && samples.LoopLength > 0 && Loops)
            (_frame, _hasLooped) = (0, true);
        if (_frame < samples.Length)
            samples.AddTo(ref left, ref right, _frame, _volume);
        int ringing = _frame + samples.LoopLength;
        if (_hasLooped && _frame < samples.LoopLength && ringing < samples.Finished)
            samples.AddTo(ref left, ref right, ringing, _volume);
        _frame++;
        _volume -= _fade;
        IsOver = _volume <= 0 || _frame >= samples.Length;
    }
}
