using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Game.App;
using Hexbond.Game.App.Windows;
using Hexbond.Simulation;
using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Battle.Units.Heroes;

namespace Hexbond.Game.Presentation.Bars;

/// <summary>The bars over the heroes' heads, and the numbers that pop up at them.</summary>
public sealed class HPWindow : AppWindow<HPViewModel>
{
    private readonly Dictionary<int, HPView> _heroHps = [];
    private readonly Queue<HPView> _hpItemsPool = [];
    private readonly BarRows _rows = new();

    [Child]
    public SceneObject HpItemRoot { get; set; } = null!;

    [Child]
    public SceneObject DamageTextRoot { get; set; } = null!;

    [Child]
    public SceneObject SkillPlateRoot { get; set; } = null!;

    public DamageTextPool DamageTextPool { get; private set; } = null!;

    protected override void Bind(HPViewModel model)
    {
        DamageTextPool = new DamageTextPool(DamageTextRoot);
        Bindings.Handle(model.AddRequest, request => AddHPItem(request.Payload));
        Bindings.Handle(model.RemoveRequest, request => RemoveHPItem(request.Payload));
        Bindings.Handle(model.SkillRequest, request =>
            BarOf(request.Payload.Hero)?.SkillPlate.Show(request.Payload.Name));
        Bindings.Handle(model.UpdateRequest, request =>
        {
            var (hero, current, maximum, text) = request.Payload;
            BarOf(hero)?.UpdateHPPrg(current, maximum, text);
        });
    }

    protected override void OnLateUpdate()
    {
        foreach (var bar in _heroHps.Values)
            bar.UpdateCheck();
        _rows.Arrange(_heroHps.Values);
    }

    private HPView? BarOf(HeroEntity hero) => _heroHps.GetValueOrDefault(hero.Id);

    private void AddHPItem(HeroEntity hero)
    {
        if (_heroHps.ContainsKey(hero.Id))
            return;
        if (!_hpItemsPool.TryDequeue(out var bar))
        {
            bar = HPForms.Instantiate<HPView>("HPItem", HpItemRoot);
            bar.SkillPlate = HPForms.Instantiate<SkillPlate>("SkillPlate", SkillPlateRoot);
            bar.SkillPlate.Hide();
        }

        _heroHps.Add(hero.Id, bar);
        bar.InitHP(hero, this, isSelf: hero.Faction == hero.World.Match.SelfFaction);
        bar.Owner.Active = true;
    }

    private void RemoveHPItem(HeroEntity hero)
    {
        if (!_heroHps.Remove(hero.Id, out var bar))
            return;
        bar.Clear();
        bar.Owner.Active = false;
        _hpItemsPool.Enqueue(bar);
    }
}

/// <summary>The layouts of bars and numbers. They load inside the call, so no load can outlive its hero.</summary>
internal static class HPForms
{
    public static T Instantiate<T>(string name, SceneObject parent) where T : Component
    {
        var path = AssetUtility.GetUIFormAsset($"HPItem/{name}");
        return parent.Host.Assets.Load<SceneObject>(path)?.Instantiate(parent).Get<T>()
            ?? throw new KeystoneException($"The layout '{path}' is missing, or has no {typeof(T).Name}.");
    }
}
