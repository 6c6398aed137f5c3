using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI.Controls;

namespace Hexbond.Game.Dormant.Helpers;

/// <summary>Owns the bitmap downloaded for an image: a window keeps its texture until it is disposed.</summary>
internal sealed class DownloadedPicture : Component
{
    private Task<Bitmap?>? _lastRequest;
    private Bitmap? _shown;

    /// <summary>A picture that comes after its image has gone, or has asked for another, is dropped.</summary>
    public async Task Show(Image image, Task<Bitmap?> request)
    {
        _lastRequest = request;
        if (await request is not { } picture)
            return;
        if (IsDestroyed || request != _lastRequest)
        {
            picture.Dispose();
            return;
        }

        image.Sprite = new Sprite(picture);
        _shown?.Dispose();
        _shown = picture;
    }

    protected override void OnDestroy() => _shown?.Dispose();
}
