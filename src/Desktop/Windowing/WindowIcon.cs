using Raylib_cs;

namespace Hexbond.Desktop.Windowing;

/// <summary>The game's icon in the title bar and the task bar.</summary>
internal static class WindowIcon
{
    /// <summary>Gives the open window its icon. On macOS windows have none.</summary>
    public static void Set()
    {
        if (OperatingSystem.IsMacOS())
            return;
        using var resource = typeof(WindowIcon).Assembly.GetManifestResourceStream("Icon.png")!;
        var png = new byte[resource.Length];
        resource.ReadExactly(png);
        var image = Raylib.LoadImageFromMemory(".png", png);
        Raylib.SetWindowIcon(image);
        Raylib.UnloadImage(image);
    }
}
