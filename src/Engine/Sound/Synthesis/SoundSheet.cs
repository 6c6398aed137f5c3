namespace Hexbond.Engine.Sound.Synthesis;

/// <summary>The sounds that are written in one file, by name.</summary>
internal sealed class SoundSheet(IReadOnlyDictionary<string, SoundRecipe> sounds)
{
    public IEnumerable<string> Names => sounds.Keys;

    public SoundRecipe? Find(string name) => sounds.GetValueOrDefault(name);
}
