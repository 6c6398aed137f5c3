using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.UI.Controls;
using Hexbond.Gallery.Shell;
using Hexbond.Game.Match;
using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Gallery.Fights;

/// <summary>Real rounds that go by themselves. A press on a fetter lets five of its heroes show what it does.</summary>
public sealed class FightPage : GalleryPage
{
    private const int SideSize = 5;

    public override bool ShowsStage => true;

    public PracticeMatch Match { get; private set; } = null!;

    [Child]
    public SceneObject Fetters { get; set; } = null!;

    [Child]
    public SceneObject Fetter { get; set; } = null!;

    protected override void OnStart()
    {
        Match = PracticeMatch.Open(Host);
        Match.IsPlayedByHand = false;
        foreach (var fetter in Match.Content.Tables.GetAllDataRow<DRFetter>())
        {
            var button = Fetter.Instantiate(Fetters);
            button.Name = fetter.FetterName;
            button.Active = true;
            button.GetInChildren<Text>()!.Content = fetter.FetterName;
            button.Get<Button>()!.Clicked += () => Show(fetter);
        }
    }

    protected override void OnDestroy() => Host.Stage.MainCamera?.Owner.Destroy();

    private void Show(DRFetter fetter)
    {
        int[] heroes = [.. Match.Content.Tables.GetDataRows<DRHero>(hero => hero.Fetter.Contains(fetter.Id)).Select(hero => hero.Id)];
        Random.Shared.Shuffle(heroes);
        Match.OwnHeroes = heroes[..SideSize];
        Match.BeginRound();
    }
}
