using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Graphics;

/// <summary>
/// Stands where a film would play. None of our films exists yet, so each is over one frame after it begins: whoever
/// waits for its end goes on.
/// </summary>
public sealed class VideoPlayer : Component
{
    public event Action? Ended;

    /// <summary>The asset path of the film.</summary>
    public string Film { get; set; } = "";

    public bool IsPlaying { get; private set; }

    public void Play() => IsPlaying = true;

    public void Stop() => IsPlaying = false;

    protected override void OnLateUpdate()
    {
        if (!IsPlaying)
            return;
        IsPlaying = false;
        Ended?.Invoke();
    }
}
