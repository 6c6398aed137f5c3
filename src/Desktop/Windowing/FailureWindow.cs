using Hexbond.Game.App;
using Raylib_cs;
using NativeColor = Raylib_cs.Color;

namespace Hexbond.Desktop.Windowing;

/// <summary>
/// Says why the game has ended where its own <see cref="FailureScreen"/> can't: without a shader, a font or a library.
/// It needs nothing but the window library, which brings its own font.
/// </summary>
internal static class FailureWindow
{
    private const int Width = 640, Height = 400, Margin = 40;
    private const string Title = "Hexbond can't go on";

    /// <summary>Returns when the player has closed the window.</summary>
    /// <param name="isLogged">Early failures come before there is a log.</param>
    public static void Show(Exception exception, bool isLogged)
    {
        // What follows the first sentence is for developers.
        var reason = exception.GetBaseException().Message.Split(". ")[0].TrimEnd('.') + ".";
        var advice = isLogged ? $"{FailureScreen.Advice} {FailureScreen.LogAdvice}" : FailureScreen.Advice;
        try
        {
            LibraryFiles.Check(AppContext.BaseDirectory, "libraylib.so");
            Draw(reason, advice);
        }
        catch (Exception)
        {
            SystemMessage.Show($"{Title}: {reason} {advice}");
        }
    }

    private static void Draw(string reason, string advice)
    {
        // As fields they would keep the class from loading where the window library is missing.
        NativeColor background = new(0x14, 0x1d, 0x3d), gold = new(0xff, 0xd9, 0x78);
        NativeLog.Listen(null);
        if (Raylib.IsWindowReady())
            Raylib.CloseWindow(); // left by a game that failed while it opened it
        Raylib.InitWindow(Width, Height, "Hexbond");
        NativeFiles.Refuse();
        Raylib.SetTargetFPS(30);
        SystemMessage.Write($"{Title}: {reason}");
        var text = Wrap($"{reason}\n\n{advice}", size: 20);
        while (!Raylib.WindowShouldClose())
        {
            Raylib.BeginDrawing();
            Raylib.ClearBackground(background);
            Raylib.DrawText(Title, Margin, Margin, 40, gold);
            Raylib.DrawText(text, Margin, 3 * Margin, 20, NativeColor.White);
            Raylib.EndDrawing();
        }

        Raylib.CloseWindow();
    }

    private static string Wrap(string text, int size)
    {
        var (wrapped, line) = ("", "");
        foreach (var word in text.Split(' '))
        {
            if (Raylib.MeasureText($"{line} {word}", size) > Width - 2 * Margin)
                (wrapped, line) = ($"{wrapped}{line}\n", word);
            else
                line = $"{line} {word}".TrimStart(' ');
        }

        return wrapped + line;
    }
}
