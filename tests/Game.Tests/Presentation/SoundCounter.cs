using Hexbond.Engine;
using Hexbond.Engine.Audio;

namespace Hexbond.Game.Tests.Presentation;

/// <summary>A sound device that knows every sound, plays none, and counts.</summary>
internal sealed class SoundCounter : ISoundDevice, ISoundVoice
{
    public SoundCounter(EngineHost host)
    {
        host.Sounds.Device = this;
        host.Sounds.Called += call =>
        {
            if (call.Action == SoundAction.Start)
                Started.Add(call.Path);
        };
    }

    public List<string> Started { get; } = [];
    public int Unreleased { get; private set; }
    public bool IsPlaying => false;

    public ISoundVoice Create(string path)
    {
        Unreleased++;
        return this;
    }

    public void Release() => Unreleased--;

    public void Start() { }

    public void Stop(StopMode mode) { }

    public void SetParameter(string name, float value) { }
}
