using Hexbond.Engine.Graphics;

namespace Hexbond.Game.Presentation.Figures;

/// <summary>
/// Takes a picture of each hero when it is first wanted, and keeps it while something shows it. Every match has other
/// heroes, so what nobody shows any more gives its memory back.
/// </summary>
/// <param name="take">Makes the picture of this name, and the texture that holds it.</param>
internal sealed class PictureCache<T>(Func<string, (T Picture, RenderTexture Texture)> take) where T : class
{
    private readonly Dictionary<string, (WeakReference<T> Picture, RenderTexture Texture)> _taken = [];

    public T Of(string name)
    {
        if (_taken.TryGetValue(name, out var known) && known.Picture.TryGetTarget(out var picture))
            return picture;
        known.Texture?.Dispose();
        (picture, var texture) = take(name);
        _taken[name] = (new(picture), texture);
        return picture;
    }

    /// <summary>Frees the pictures of which the host's assets have let go.</summary>
    public void FreeUnused()
    {
        foreach (var (name, (picture, texture)) in _taken)
        {
            if (picture.TryGetTarget(out _))
                continue;
            _taken.Remove(name);
            texture.Dispose();
        }
    }
}
