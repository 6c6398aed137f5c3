using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.UI.Controls;

/// <summary>Plays a flip book of sprites in the image on its object, round and round.</summary>
public sealed class SpriteAnimator : Component
{
    public SpriteClip? Clip { get; set; }

    /// <summary>Seconds since the clip began.</summary>
    public float Time { get; set; }

    protected override void OnLateUpdate()
    {
        Time += Host.Clock.UnscaledDeltaTime;
        if (Clip is { } clip && Owner.Get<Image>() is { } image)
            image.Sprite = clip.Frames[(int)(Time / clip.Seconds * clip.Frames.Count) % clip.Frames.Count];
    }
}

/// <summary>The frames of a loop, and how long it takes.</summary>
public sealed record SpriteClip(IReadOnlyList<Sprite> Frames, float Seconds);
