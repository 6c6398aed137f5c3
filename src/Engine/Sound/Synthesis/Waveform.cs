namespace Hexbond.Engine.Sound.Synthesis;

internal enum Waveform
{
    /// <summary>Pure and soft, like a whistle.</summary>
    Sine,

    /// <summary>Round and a little hollow, like a flute.</summary>
    Triangle,

    /// <summary>Full, like strings and brass.</summary>
    Saw,

    /// <summary>Hollow, like a clarinet.</summary>
    Square,
}
