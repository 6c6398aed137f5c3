using System.Numerics;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Interface;
using Hexbond.Engine.Interface.Controls;
using Hexbond.Engine.Motion.Skeletons;
using Hexbond.Engine.Scenes;
using Hexbond.Simulation.Battle.Listening;

namespace Hexbond.Gallery.Fights;

/// <summary>Bars and numbers over the heads of a fight.</summary>
internal sealed class Overhead(Camera camera, SceneObject place, SceneObject bar, SceneObject number)
{
    private readonly Dictionary<SceneObject, SceneObject> _bars = [];

    public void Add(SceneObject figure, string name)
    {
        var added = Open(bar);
        added.Find("HeroName")!.Get<Text>()!.Content = name;
        added.Add(new OverheadBar { Place = () => PlaceOf(figure) });
        _bars.Add(figure, added);
    }

    public void Remove(Follower hero)
    {
        if (_bars.Remove(hero.Owner, out var removed))
            removed.Destroy();
    }

    public void ShowLife(Follower hero, float share) => Fill(hero, "Life", share);

    public void ShowMana(Follower hero, float share) => Fill(hero, "Mana", share);

    public void ShowNumber(Follower hero, DamageTextInfo info)
    {
        var shown = Open(number);
        var text = shown.Get<Text>()!;
        text.Content = info.DamageTextType == DamageTextType.Cure ? $"+{info.DamageValue}" : $"{info.DamageValue}";
        text.Size = info.Crit ? 44 : 30;
        text.Colour = info.DamageTextType switch
        {
            DamageTextType.Cure => Colour.FromRgb(0x9affa0),
            DamageTextType.AP => Colour.FromRgb(0xc9a0ff),
            DamageTextType.Shield => Colour.FromRgb(0xa0e4ff),
            _ => Colour.White,
        };
        var start = PlaceOf(hero.Owner) + new Vector2(info.DamageTextDir == DamageTextDir.Right ? 34 : -34, 20);
        Rise(0);
        place.Host.Tweens.Float(0, 1, 0.8, Rise).OwnedBy(shown).OnComplete(shown.Destroy);

        void Rise(float share) => shown.Get<RectTransform>()!.AnchoredPosition = start + new Vector2(0, 60 * share);
    }

    // The camera's picture fills the page, so that its pixels are those of the interface.
    private Vector2 PlaceOf(SceneObject figure)
    {
        var at = camera.WorldToScreen(figure.Get<BindPoints>()!.Find("HPRoot")!.Position) ?? Vector2.Zero;
        return at with { Y = -at.Y };
    }

    private void Fill(Follower hero, string part, float share)
    {
        if (_bars.TryGetValue(hero.Owner, out var shown))
            shown.Find(part)!.Get<Image>()!.FillAmount = share;
    }

    private SceneObject Open(SceneObject template)
    {
        var opened = template.Instantiate(place);
        opened.Active = true;
        return opened;
    }
}
