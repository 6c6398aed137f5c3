using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Templates;
using Hexbond.Engine.UI.Controls;
using Hexbond.Engine.UI.Windows;
using SkiaSharp;

namespace Hexbond.Game.App.Windows;

/// <summary>Shows a blurred copy of the screen behind the windows that ask for one.</summary>
public sealed class BlurBgWindow : AppWindow
{
    // A quarter of the size is blurred in a millisecond, and stretching it blurs some more.
    private const int Shrink = 4;
    private const float Sigma = 3;

    private Bitmap? _blurred;

    [Child("blurImage")]
    public Image BlurImage { get; set; } = null!;

    public void SetBlurImage(Bitmap capture)
    {
        _blurred?.Dispose();
        _blurred = new Bitmap(Math.Max(1, capture.Width / Shrink), Math.Max(1, capture.Height / Shrink));
        _blurred.Paint(canvas =>
        {
            using var image = SKImage.FromBitmap(capture.Pixels);
            using var blur = SKImageFilter.CreateBlur(Sigma, Sigma, SKShaderTileMode.Clamp);
            using var paint = new SKPaint { ImageFilter = blur };
            var whole = SKRect.Create(_blurred.Width, _blurred.Height);
            canvas.DrawImage(image, whole, new SKSamplingOptions(SKFilterMode.Linear), paint);
        });
        BlurImage.Sprite = new Sprite(_blurred);
        Alpha = 1;
    }

    public void SetEmpty() => Alpha = 0;

    protected override void OnCreate(IBundle? bundle) => SetEmpty();

    protected override void OnDestroy()
    {
        _blurred?.Dispose();
        base.OnDestroy();
    }
}
