using System.Numerics;
using Hexbond.Engine.Animation;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.Timing;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;
using Hexbond.Gallery.Shell;
using Hexbond.Game.Presentation.Battle;
using Hexbond.Game.Presentation.Board;
using Hexbond.Rounds;
using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Gallery.Fights;

/// <summary>Every effect of the battle, each on a hero of its own, again and again.</summary>
public sealed class EffectsPage : GalleryPage
{
    private const string Hero = "Heroes/Plume";
    private const int Columns = 7;
    private const float LongestSeconds = 2;
    private const double PauseSeconds = 0.8;

    private Camera _camera = null!;

    public override bool ShowsStage => true;

    [Child]
    public SceneObject EffectName { get; set; } = null!;

    protected override void OnStart()
    {
        _camera = BoardCamera.Create(Host.Scenes.Active);
        var stage = new BattleStage(Host);
        DREffectData[] rows = [.. GameTables.Shared.GetAllDataRow<DREffectData>().DistinctBy(row => row.Path)];
        for (var i = 0; i < rows.Length; i++)
            Add(stage, rows[i], new Vector3(12 - i % Columns * 2, 0, 1 + i / Columns * 3));
    }

    protected override void OnDestroy() => _camera.Owner.Destroy();

    private void Add(BattleStage stage, DREffectData row, Vector3 place)
    {
        var figure = stage.Figures.Create(Hero);
        figure.Transform.Position = place;
        figure.Transform.LocalScale = new Vector3(1.2f);
        var name = EffectName.Instantiate(Owner);
        name.Active = true;
        name.Get<Text>()!.Content = row.Path.Split('/')[^1];
        name.Get<RectTransform>()!.AnchoredPosition
            = Owner.Get<RectTransform>()!.ToLocalPoint(_camera.WorldToScreen(place)!.Value) - Owner.Get<RectTransform>()!.Rect.Center;
        Host.Routines.Start(Play(stage, row, figure.Get<BindPoints>()!.Find(row.EffectPointName)!), Owner);
    }

    private IEnumerable<Wait> Play(BattleStage stage, DREffectData row, Transform point)
    {
        while (true)
        {
            yield return Wait.Seconds(PauseSeconds);
            var effect = stage.Effects.Play(row.Path, point.Position, Color.FromRgb(0xffc84a));
            yield return Wait.Seconds(row.Duration < 0 ? LongestSeconds : MathF.Min(LongestSeconds, row.Duration.AsFloat()));
            effect.Stop();
        }
    }
}
