using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI.Controls;
using Hexbond.Engine.UI.Rendering;

namespace Hexbond.Game.Dormant.Widgets.Gauges;

/// <summary>
/// Draws a liquid from the named values of a material, and its sprite over it as the vessel. The UI has no shaders, so
/// the liquid is a grid of quads, shaded at their corners.
/// </summary>
public sealed class LiquidImage : Image
{
    public const string Shader = "UI/LiquidBar";

    private const float PixelsPerCell = 8;
    private const int MostCells = 48;

    [NotAuthored]
    public Material Material { get; set; } = CreateMaterial();

    /// <summary>An empty, plain white bar.</summary>
    public static Material CreateMaterial() => new(Shader, Blend.Alpha);

    protected override void Draw(UIRenderer renderer)
    {
        var liquid = new LiquidShading(Material, (float)Host.Clock.Time, Rect);
        var (steps, lanes) = (CellsIn(liquid.PixelSize.X), CellsIn(liquid.PixelSize.Y));
        Span<ColoredPoint> before = stackalloc ColoredPoint[steps + 3];
        Span<ColoredPoint> line = stackalloc ColoredPoint[steps + 3];
        for (var lane = 0; lane <= lanes; lane++)
        {
            // Closer together at both sides, where a flask's outline turns fastest.
            liquid.ShadeLine((1 - MathF.Cos(MathF.PI * lane / lanes)) / 2, line);
            for (var i = 1; lane > 0 && i < line.Length; i++)
                renderer.Quad(before[i - 1], before[i], line[i], line[i - 1]);
            line.CopyTo(before);
        }

        base.Draw(renderer);
    }

    private static int CellsIn(float pixels) => Math.Clamp((int)(pixels / PixelsPerCell), 4, MostCells);
}
