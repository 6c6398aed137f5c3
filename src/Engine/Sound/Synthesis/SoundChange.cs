namespace Hexbond.Engine.Sound.Synthesis;

/// <summary>When the game sets a parameter to a value, another sound takes over: a shield that hums breaks.</summary>
internal sealed record SoundChange(string Parameter, float Value, SoundRecipe Next);
