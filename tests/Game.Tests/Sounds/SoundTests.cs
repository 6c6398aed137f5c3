using Hexbond.Engine;
using Hexbond.Engine.Audio;
using Hexbond.Engine.Audio.Synthesis;

namespace Hexbond.Game.Tests.Sounds;

public class SoundTests
{
    private const int Rate = AudioClip.SampleRate;
    private static readonly EngineHost Host = new(new EngineOptions());
    private static readonly SoundLibrary Library = new(Host.Assets, Host.Log);

    // Only its assets are needed. While it lives, what this thread awaits waits for the engine's next frame.
    static SoundTests() => Host.Dispose();

    public static TheoryData<string> Paths => [.. Library.Paths];

    [Fact]
    public void EveryEventThatTheGameNamesHasItsSound()
    {
        string[] paths = [.. Library.Paths];
        Assert.All(NamedEvents.Find(), name => Assert.Contains(paths, name.IsMatch));
    }

    [Theory]
    [MemberData(nameof(Paths))]
    public async Task EverySoundIsAsLoudAsOthersAndNeverClicks(string path)
    {
        var recording = await Record(path);
        float[] samples = [.. recording.Samples.ToArray().Select(sample => sample / 32768f)];

        Assert.InRange(samples.Max(MathF.Abs), 0.02f, 0.85f);
        Assert.InRange(Loudness.Measure(samples), -33, -14);
        Assert.All(samples[..2].Concat(samples[^2..]), sample => Assert.InRange(sample, -0.003f, 0.003f));
        Assert.InRange(recording.Length, 0, (recording.LoopLength > 0 ? 120 : 20) * Rate);
    }

    [Theory]
    [InlineData("event:/Level/Login")]
    [InlineData("event:/Level/MainMenu")]
    [InlineData("event:/Level/HeroSelect")]
    [InlineData("event:/Level/Fight")]
    public async Task ATuneRunsIntoItsBeginningWithoutAGap(string path)
    {
        var heard = await HearLoop(path);
        var around = heard[^(4 * Rate)..];
        foreach (var moment in around.Chunk(Rate / 10))
            Assert.True(moment.Max(MathF.Abs) > 0.005f);
        float[] steps = [.. around.Skip(2).Zip(around, (next, sample) => MathF.Abs(next - sample))];
        var atSeam = steps[(2 * Rate - 4)..(2 * Rate + 2)].Max();
        Assert.True(atSeam < steps.Order().ElementAt((int)(0.999 * steps.Length)));
    }

    [Fact]
    public async Task AHumNeverDips()
    {
        var heard = await HearLoop("event:/skills/22021");
        float[] levels =
            [.. heard[(2 * Rate)..].Chunk(Rate / 10).Select(moment => MathF.Sqrt(moment.Average(s => s * s)))];
        Assert.InRange(levels.Min() / levels.Max(), 0.7f, 1);
    }

    [Theory]
    [InlineData("event:/Result/Win")]
    [InlineData("event:/Result/Draw")]
    [InlineData("event:/Result/Lost")]
    public async Task TheMusicOfAResultIsOverWhenItsScreenLeavesAfterFiveSeconds(string path)
    {
        var recording = await Record(path);
        var late = recording.Samples[(2 * 5 * Rate)..].ToArray();
        Assert.InRange(late.Max(sample => MathF.Abs(sample / 32768f)), 0, 0.03f);
    }

    /// <summary>A looping sound, and a second of its next round.</summary>
    private static async Task<float[]> HearLoop(string path)
    {
        var recording = await Record(path);
        var mixer = new AudioMixer(Host.Assets, Host.Log);
        mixer.Create(path)!.Start();
        var heard = new float[2 * (recording.LoopLength + Rate)];
        mixer.Fill(heard);
        return heard;
    }

    private static async Task<AudioClip> Record(string path)
    {
        var recording = await Library.Find(path)!.Render();
        Assert.True(
            SpinWait.SpinUntil(() => recording.Samples.Length == 2 * recording.Length, TimeSpan.FromMinutes(10)));
        return recording;
    }
}
