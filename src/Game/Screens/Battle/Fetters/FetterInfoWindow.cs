using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.UI.Controls;
using Hexbond.Game.App;
using Hexbond.Game.App.Windows;
using Hexbond.Simulation.Battle.Match;
using Hexbond.Simulation.Battle.Units.Buffs;

namespace Hexbond.Game.Screens.Battle.Fetters;

/// <summary>The popup that explains fetters: a title, and a panel for each. A tap anywhere closes it.</summary>
public sealed class FetterInfoWindow : AppWindow<FetterInfoViewModel>
{
    /// <summary>The alpha of the backdrop over a fight, which goes on and must stay in sight.</summary>
    private const float FightDim = 0.35f;

    /// <summary>The last line, which says how to close the popup.</summary>
    [Child] public SceneObject Hint { get; set; } = null!;

    protected override void Bind(FetterInfoViewModel model)
    {
        CloseOnTap();
        if (model.Type == ShowFetterEnum.Fight && Owner.Get<Image>() is { } backdrop)
            backdrop.Color = backdrop.Color.WithAlpha(FightDim);
        ShowFetters();
    }

    private void ShowFetters()
    {
        ShowSelectFetterInfo();
        Hint.SiblingIndex = int.MaxValue;
    }

    /// <summary>The title and the panels, which are the same in the selection and in a fight.</summary>
    private void ShowSelectFetterInfo()
    {
        var title = GameEntry.AddPiece<FetterRoundTitle>("FetterInfo/FetterRoundTitle", Owner);
        title.Init(ViewModel.Type, ViewModel.RoundOrId);
        foreach (var info in ViewModel.Fetters)
            ShowFetterPanel(info);
    }

    private void ShowFetterPanel(FetterInfo info) =>
        GameEntry.AddPiece<FetterPanel>("FetterInfo/FetterInfo", Owner).Init(info);
}

/// <summary>Says whose fetters follow: a round's or a player's.</summary>
public sealed class FetterRoundTitle : AppComponent
{
    [Child] public Text TxtPlayerName { get; set; } = null!;

    public void Init(ShowFetterEnum type, long roundOrID) => TxtPlayerName.Content = type == ShowFetterEnum.Select
        ? GameEntry.Language.RoundTitle((int)roundOrID) ?? TxtPlayerName.Content
        : GameEntry.PlayerName(roundOrID) + GameEntry.Language.LOC_TEXT("battle3");
}
