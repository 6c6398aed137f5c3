using System.Numerics;
using System.Text;
using Hexbond.Engine.Input;
using Raylib_cs;

namespace Hexbond.Desktop.Windows;

/// <summary>Tells the engine what happened to the window's pointer and keys since the last frame.</summary>
internal sealed class WindowInput
{
    private Vector2 _pointer = new(float.NaN);

    public void Read(InputState input)
    {
        ReadPointer(input);
        ReadKeys(input);
        for (int letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            input.Type(new Rune(letter).ToString());
    }

    private void ReadPointer(InputState input)
    {
        // On screens with large pixels the pointer counts in points, but everything is drawn in pixels.
        float scale = (float)Raylib.GetRenderWidth() / Raylib.GetScreenWidth();
        Vector2 pointer = Raylib.GetMousePosition() * scale;
        if (pointer != _pointer)
            input.PointerMove(_pointer = pointer);
        foreach (PointerButton button in Enum.GetValues<PointerButton>())
        {
            if (Raylib.IsMouseButtonPressed((MouseButton)button))
                input.PointerDown(button);
            if (Raylib.IsMouseButtonReleased((MouseButton)button))
                input.PointerUp(button);
        }
        if (Raylib.GetMouseWheelMove() is not 0 and float steps)
            input.TurnWheel(steps);
    }

    private static void ReadKeys(InputState input)
    {
        foreach ((KeyboardKey native, Key key) in KeyMap.Keys)
        {
            if (Raylib.IsKeyPressed(native) || Raylib.IsKeyPressedRepeat(native))
                input.KeyDown(key);
            if (Raylib.IsKeyReleased(native))
                input.KeyUp(key);
        }
    }
}
