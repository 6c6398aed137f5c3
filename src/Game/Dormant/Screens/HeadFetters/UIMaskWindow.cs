using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Game.App;
using Hexbond.Game.App.Windows;
using Hexbond.Game.Presentation.Views;
using Hexbond.Simulation.Battle.Units.Heroes;

namespace Hexbond.Game.Dormant.Screens.HeadFetters;

/// <summary>The heroes whose fetters are shown over their heads.</summary>
public sealed class UIMaskViewModel(GameEntry gameEntry, IReadOnlyList<HeroEntity>? heroList = null)
    : OptionBase(gameEntry)
{
    public IReadOnlyList<HeroEntity> HeroList { get; } = heroList ?? [];
}

/// <summary>Lays a row of fetter icons over the head of each hero.</summary>
public sealed class UIMaskWindow : AppWindow<UIMaskViewModel>
{
    public const int UIMaskLayer = 6;

    private readonly Dictionary<Transform, HeadFetterGroup> _groups = [];

    [Child]
    public SceneObject HeadFetterRoot { get; set; } = null!;

    public void ShowHeadFetter()
    {
        foreach (var hero in ViewModel.HeroList)
            GameEntry.Forget(AddItemInfo(hero.GetView<EntityView>()?.Transform, hero));
    }

    /// <summary>Adds a row, unless the hero has no model or has its row already.</summary>
    public async Task AddItemInfo(Transform? model, HeroEntity hero)
    {
        if (model is null || _groups.ContainsKey(model))
            return;
        var group = await GameEntry.UI.OpenView<HeadFetterGroup>(
            AssetUtility.GetUIFormAsset("HeroSelect/HeadFetterGroup"), HeadFetterRoot.Transform);
        group.Owner.Active = true;
        _groups.Add(model, group);
        await group.Init(model, hero);
    }

    protected override void Bind(UIMaskViewModel model)
    {
        Owner.Layer = UIMaskLayer;
        ShowHeadFetter();
    }

    /// <summary>Goes behind the window of the bars, or the rows would cover those and the names of skills.</summary>
    protected override void OnAfterShow() => Owner.SiblingIndex = 0;

    protected override void OnLateUpdate()
    {
        foreach (var group in _groups.Values)
            group.UpdateTransform();
    }
}
