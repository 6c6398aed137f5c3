using Hexbond.Engine.Audio;

namespace Hexbond.Game.App;

/// <summary>Plays sounds once, and one background music at a time.</summary>
public sealed class SoundComponent : KeystoneComponent
{
    public const string ButtonClick = "event:/UI/ButtonClick";

    private readonly Dictionary<string, SoundEvent> _music = [];

    /// <summary>The path of the music that plays; empty for none.</summary>
    public string CurrentBGMusic { get; private set; } = "";

    public void PlayOneShot(string path) => Host.Sounds.PlayOnce(path);

    /// <summary>Starts a music from its beginning, also when it is the one that plays.</summary>
    public void PlayBackgroundMusic(string path, StopMode previousStopMode)
    {
        StopBackgroundMusic(CurrentBGMusic, previousStopMode);
        if (!_music.TryGetValue(path, out var music))
            _music[path] = music = Host.Sounds.Create(path);
        CurrentBGMusic = path;
        music.Start();
    }

    public void StopBackgroundMusic(string path, StopMode mode)
    {
        if (!_music.TryGetValue(path, out var music))
            return;
        music.Stop(mode);
        // A window may stop its music after the next one has begun its own, which must still be stopped in its turn.
        if (path == CurrentBGMusic)
            CurrentBGMusic = "";
    }

    public override void Shutdown() => StopBackgroundMusic(CurrentBGMusic, StopMode.Immediate);
}
