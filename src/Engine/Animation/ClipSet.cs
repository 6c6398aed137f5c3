namespace Hexbond.Engine.Animation;

/// <summary>The animation clips of a kind of figure, by name.</summary>
public sealed class ClipSet(IReadOnlyDictionary<string, Clip> clips)
{
    public IEnumerable<string> Names => clips.Keys;

    public Clip this[string name] => clips.TryGetValue(name, out var clip)
        ? clip
        : throw new KeyNotFoundException($"There is no clip '{name}', only {string.Join(", ", clips.Keys)}.");
}
