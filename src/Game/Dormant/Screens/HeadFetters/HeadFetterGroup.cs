using System.Numerics;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI.Controls;
using Hexbond.Game.App;
using Hexbond.Simulation.Battle.Units.Heroes;

namespace Hexbond.Game.Dormant.Screens.HeadFetters;

/// <summary>The icons of one hero's fetters, in a row that follows its head.</summary>
public sealed class HeadFetterGroup : AppComponent
{
    private Transform? _model;

    /// <summary>From the hero's feet to the start of the row, in world units. X runs to the viewer's right.</summary>
    public Vector3 Offset { get; private set; } = new(-0.26f, 2, 0);

    public async Task Init(Transform model, HeroEntity hero)
    {
        _model = model;
        var (resource, count) = (GameEntry.Resource, 0);
        foreach (var fetter in hero.DrHero.Fetter)
        {
            var icon = await resource.LoadAssetAsync<Sprite>(AssetUtility.GetUISprite($"FetterIcon/{fetter}_s.png"));
            var card =
                await resource.LoadAssetAsync<SceneObject>(AssetUtility.GetUIFormAsset("HeroSelect/HeadFetterCard"));
            if (icon is null || card is null)
                return;
            card.Instantiate(Owner).Get<Image>()!.Sprite = icon;
            count++;
        }

        Offset = Offset with { X = Offset.X * count };
    }

    /// <summary>Once the model is destroyed or back in its pool, the row stays where it was.</summary>
    public void UpdateTransform()
    {
        if (_model is not { Owner.ActiveInHierarchy: true })
        {
            _model = null;
            return;
        }

        var camera = GameEntry.Scene.MainCamera;
        var start = _model.Position + camera.Transform.Right * Offset.X + Offset with { X = 0 };
        if (camera.WorldToScreen(start) is { } pixel)
            Transform.Position = Host.UI.ToWorldPoint(pixel);
    }
}
