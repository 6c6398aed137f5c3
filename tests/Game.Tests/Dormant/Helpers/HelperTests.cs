using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics2D;
using Hexbond.Game.Dormant.Helpers;
using Hexbond.Tests;

namespace Hexbond.Game.Tests.Dormant.Helpers;

public sealed class HelperTests
{
    private static readonly Color Red = ColorHelper.GetColor(255, 0, 0);

    private readonly Random _random = new(1);

    [Theory]
    [InlineData(new int[0], 0, new[] { -1 })]
    [InlineData(new[] { 0 }, 9, new[] { 0 })]
    [InlineData(new[] { 0, 5, 0 }, 0, new[] { 1 })]
    [InlineData(new[] { 1, 1 }, 0, new[] { 0, 1 })]
    [InlineData(new[] { 1, 1 }, 4, new[] { -1, 0, 1 })]
    public void AWeightedPickFindsWhatHasWeight(int[] weights, int minimum, int[] picks) => Assert.Equal(
        picks, Enumerable.Range(0, 100).Select(_ => _random.RandomByWeight([.. weights], minimum)).Distinct().Order());

    [Fact]
    public void DistinctDrawsFillTheirRangeAndRefuseOneThatIsTooSmall()
    {
        Assert.Equal([3, 4, 5, 6], _random.GetRandoms(4, 3, 7).Order());
        Assert.ThrowsAny<ArgumentException>(() => _random.GetRandoms(5, 3, 7));
    }

    [Theory]
    [InlineData(0, new[] { "" })]
    [InlineData(3, new[] { "abc", "bcd", "cda" })]
    [InlineData(5, new[] { "abcd" })]
    public void ARunWrapsRoundAndNeverBeginsWithTheLast(int count, string[] runs)
    {
        List<char> run = ['x'];
        var drawn = Enumerable.Range(0, 50)
            .Select(_ => _random.GetRandListByCount([.. "abcd"], run, count) ? string.Concat(run) : "refused");
        Assert.Equal(runs, drawn.Distinct().Order(StringComparer.Ordinal));
    }

    [Fact]
    public void DigestsOfTextsAreUpperCaseAndThoseOfFilesLowerCase()
    {
        using TestFolder folder = new();
        folder.Write("abc", "abc");
        Assert.Equal("900150983CD24FB0D6963F7D28E17F72", MD5Helper.StringMD5("abc"));
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", MD5Helper.FileMD5(folder.File("abc")));
    }

    [Fact]
    public void AStampIsMirroredRecoloredAndCutOffAtTheEdge()
    {
        using var drawn = TextureHelper.DrawSymmetryTexture(Row(0, 0, 0, 0), Row(100, 200), 0, 0, 2, Red);
        Assert.Equal([110, 220, 0, 220], Alphas(drawn));
        Assert.Equal(Red, drawn[3, 0].WithAlpha(1));

        using var merged = TextureHelper.Merge(Row(0, 0), Row(100, 200), -1, 0, TextureHelper.Magenta);
        Assert.Equal([200, 0], Alphas(merged));
        Assert.Equal(Color.White, merged[0, 0].WithAlpha(1));
    }

    [Fact]
    public void ScalingAndCuttingBlendNeighboursAndClampAtTheEdge()
    {
        Assert.Equal([0, 100, 200, 200], Alphas(TextureHelper.ScaleTexture(Row(0, 200), 4, 1)));
        Assert.Equal([50, 200], Alphas(TextureHelper.ScaleTextureCutOut(Row(0, 200), 0.25f, 0, 1.2f, 1)));
        Assert.Equal([200, 0], Alphas(TextureHelper.HorizontalFlipTexture(Row(0, 200))));
    }

    [Fact]
    public void ASilhouetteKeepsItsAlphas()
    {
        using var silhouette = TextureHelper.ChangeColor(Row(0, 255, 255, 255, 0, 0, 0, 255), Red);
        Assert.Equal((Color.Clear, Red), (silhouette[0, 0], silhouette[1, 0]));
    }

    /// <summary>White pixels with these alphas, from 0 to 255.</summary>
    private static PixelBuffer Row(params int[] alphas)
    {
        PixelBuffer row = new(alphas.Length, 1);
        for (var x = 0; x < alphas.Length; x++)
            row[x, 0] = Color.White.WithAlpha(alphas[x] / 255f);
        return row;
    }

    private static int[] Alphas(PixelBuffer row) =>
        [.. Enumerable.Range(0, row.Width).Select(x => (int)MathF.Round(row[x, 0].A * 255))];
}
