using Hexbond.Engine.Sound.Synthesis;

namespace Hexbond.Engine.Sound.Music;

/// <summary>Who plays a line of a tune: an instrument, how loud, and where it sits from -1, left, to 1, right.</summary>
internal sealed record TuneVoice(string Name, SoundRecipe Instrument, float Volume, float Pan);
