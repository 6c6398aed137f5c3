using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Dormant.Widgets.Animations;

/// <summary>Tells of the end of a full-screen animation, whose state names <see cref="OnEnd"/> as its event.</summary>
public sealed class CGAnimation : Component
{
    public event Action? End;

    public void OnEnd() => End?.Invoke();
}
