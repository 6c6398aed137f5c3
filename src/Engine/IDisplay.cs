using Hexbond.Engine.Graphics.Commands;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Input;

namespace Hexbond.Engine;

/// <summary>The native window as the engine sees it.</summary>
public interface IDisplay : IRenderContext
{
    bool CloseRequested { get; }

    bool Focused { get; }

    void ReadInput(InputState input);

    /// <summary>Draws one frame, and waits as long as the clock's target frame rate asks for.</summary>
    void Draw(EngineHost host);

    /// <summary>A copy of what the last frame showed, for a frozen background or a screenshot.</summary>
    Bitmap Screenshot(EngineHost host);
}
