using Hexbond.Engine.Scenes;
using Hexbond.Game.Presentation.Title;

namespace Hexbond.Game.Screens.Frontend.Title;

/// <summary>Puts the title scene behind a window for as long as that is shown.</summary>
public sealed class TitleBackdrop : Component
{
    private TitleScene _scene = null!;

    protected override void OnEnable()
    {
        _scene = TitleScene.Of(Host);
        _scene.Hold();
    }

    protected override void OnDisable() => _scene.Release();
}
