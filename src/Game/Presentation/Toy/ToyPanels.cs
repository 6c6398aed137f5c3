using System.Numerics;
using Hexbond.Engine;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Interface;
using Hexbond.Engine.Interface.Controls;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Tweening;
using Hexbond.Game.Presentation.Figures;

namespace Hexbond.Game.Presentation.Toy;

/// <summary>Everything flat of the toy battle: round and time, our heroes' cards, bars and numbers over the heads.</summary>
internal sealed class ToyPanels
{
    private const string Forms = "Art/UI/UIForms/Toy/";
    private const int RoundSeconds = 60;
    private readonly EngineHost _host;
    private readonly Portraits _portraits;
    private readonly SceneObject _panels;
    private readonly List<ToyBar> _bars = [];
    private double _began;

    public ToyPanels(EngineHost host, Portraits portraits)
    {
        (_host, _portraits) = (host, portraits);
        SceneObject canvas = host.Scenes.Create("ToyCanvas");
        canvas.Add<Canvas>();
        _panels = Open("Battle", canvas);
    }

    private SceneObject Overhead => _panels.Find("Overhead")!;

    public void Begin(int round, IReadOnlyList<ToyFighter> fighters)
    {
        _began = _host.Clock.Time;
        _panels.Find("RoundTitle")!.Get<Text>()!.Content = $"第 {round} 回合";
        SceneObject cards = _panels.Find("Cards")!;
        foreach (SceneObject old in cards.Children.Concat(Overhead.Children).ToArray())
            old.Destroy();
        _bars.Clear();
        foreach (ToyFighter fighter in fighters)
        {
            _bars.Add(Open("Bar", Overhead).Get<ToyBar>()!);
            _bars[^1].Show(fighter);
            if (fighter.IsOurs)
                Open("Card", cards).Get<ToyCard>()!.Show(fighter, _portraits.Of(fighter.Hero.Figure));
        }
    }

    public void Follow()
    {
        int left = Math.Max(0, RoundSeconds - (int)(_host.Clock.Time - _began));
        _panels.Find("TimeLeft")!.Get<Text>()!.Content = $"{left / 60}:{left % 60:00}";
        foreach (ToyBar bar in _bars)
            bar.Follow();
    }

    /// <summary>Lets the harm of a hit pop up beside the hero, rise and fade.</summary>
    public void ShowNumber(ToyFighter fighter, int harm, bool isCritical)
    {
        if (_host.Stage.MainCamera?.WorldToScreen(fighter.Head.Position) is not { } place)
            return;
        SceneObject number = Open("Number", Overhead);
        Text text = number.Get<Text>()!;
        text.Content = isCritical ? $"暴击 {harm}" : $"-{harm}";
        text.Size = isCritical ? 42 : 28;
        text.Colour = Colour.FromRgb(isCritical ? 0xffe27au : 0xffffffu);
        text.LowerColour = Colour.FromRgb(isCritical ? 0xff8a2au : 0xffd0a0u);
        RectTransform rect = number.Get<RectTransform>()!;
        Vector2 start = rect.Parent!.ToLocalPoint(place) + new Vector2(Random.Shared.Next(-30, 31), 30);
        rect.AnchoredPosition = start;
        number.Transform.LocalScale = new Vector3(0.4f);
        _host.Tweens.Scale(number.Transform, Vector3.One, 0.22).Ease(Ease.CubicOut);
        _host.Tweens.Float(0, 1, 0.9, share =>
        {
            rect.AnchoredPosition = start + new Vector2(0, 70 * share);
            number.Get<CanvasGroup>()!.Alpha = MathF.Min(1, 7 * (1 - share));
        }).OwnedBy(number).OnComplete(number.Destroy);
    }

    private SceneObject Open(string form, SceneObject parent)
        => (_host.Assets.Load<SceneObject>(Forms + form) ?? throw new FileNotFoundException($"The form '{form}' is missing."))
            .Instantiate(parent);
}
