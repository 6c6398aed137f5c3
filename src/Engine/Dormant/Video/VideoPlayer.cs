using Hexbond.Engine.Assets;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI.Controls;

namespace Hexbond.Engine.Dormant.Video;

/// <summary>Plays a film in the image on its object, in real time. The last frame stays until it is stopped.</summary>
public sealed class VideoPlayer : Component
{
    private VideoDecoder? _decoder;

    public event Action? Ended;

    /// <summary>The clip is damaged. The player has logged the message and stopped.</summary>
    public event Action<string>? Failed;

    [NotAuthored]
    public VideoClip? Clip
    {
        get;
        set
        {
            Stop();
            field = value;
        }
    }

    public bool IsPrepared => _decoder is not null;

    public bool IsPlaying { get; private set; }

    /// <summary>Seconds since the film began.</summary>
    public double Time { get; private set; }

    /// <summary>Opens the clip and shows its first frame.</summary>
    public void Prepare()
    {
        if (IsPrepared || Clip is null || !TryDecode() || Owner.Get<Image>() is not { } image)
            return;
        image.Sprite = new Sprite(_decoder!.Picture);
    }

    /// <summary>Plays on; a film that has ended begins again.</summary>
    public void Play()
    {
        if (Time >= _decoder?.Length)
            Stop();
        Prepare();
        IsPlaying = IsPrepared;
    }

    /// <summary>Goes back to the beginning and frees the picture.</summary>
    public void Stop()
    {
        if (_decoder is null)
            return;
        Owner.Get<Image>()?.Sprite = null;
        _decoder.Dispose();
        (_decoder, IsPlaying, Time) = (null, false, 0);
    }

    protected override void OnUpdate()
    {
        if (!IsPlaying)
            return;
        Time = Math.Min(Time + Host.Clock.UnscaledDeltaTime, _decoder!.Length);
        if (!TryDecode() || Time < _decoder.Length)
            return;
        IsPlaying = false;
        Ended?.Invoke();
    }

    protected override void OnDestroy() => Stop();

    private bool TryDecode()
    {
        try
        {
            _decoder ??= new VideoDecoder(Clip!);
            _decoder.DecodeUpTo(Time);
            return true;
        }
        catch (InvalidDataException exception)
        {
            Stop();
            var message = $"The film '{Clip!.Name}' is damaged: {exception.Message}";
            Host.Log.Error(message);
            Failed?.Invoke(message);
            return false;
        }
    }
}
