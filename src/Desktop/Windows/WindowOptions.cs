namespace Hexbond.Desktop.Windows;

/// <summary>How the window opens.</summary>
public sealed record WindowOptions
{
    public string Title { get; init; } = "Hexbond";
    public int Width { get; init; } = 562;
    public int Height { get; init; } = 1218;
}
