using System.Numerics;
using Hexbond.Engine;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Drawing.Meshes;
using Hexbond.Engine.Frames;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Sound;
using Hexbond.Game.Presentation.Board;
using Hexbond.Game.Presentation.Effects;
using Hexbond.Game.Presentation.Figures;

namespace Hexbond.Game.Presentation.Toy;

/// <summary>
/// A battle that only looks like one: ten heroes fight by simple rules, round after round. It shows what figures,
/// effects and panels can do until the real battle moves them.
/// </summary>
public sealed class ToyBattle : Component
{
    private const float HeroSize = 1.8f;
    private static readonly MeshData Arrow = BuildArrow();

    private readonly List<ToyFighter> _fighters = [];
    private FigureFactory _figures = null!;
    private ToyPanels _panels = null!;
    private SoundEvent _music = null!;

    public int Round { get; private set; }

    public static ToyBattle Open(EngineHost host)
    {
        BoardCamera.Create(host);
        return host.Scenes.Create("Battle").Add<ToyBattle>();
    }

    internal EffectPlayer Effects { get; private set; } = null!;
    internal IReadOnlyList<ToyFighter> Fighters => _fighters;
    internal bool IsWon => !_fighters.Exists(one => one.IsAlive && one.IsOurs) || !_fighters.Exists(one => one.IsAlive && !one.IsOurs);

    internal ToyFighter? NearestEnemy(ToyFighter of) => _fighters
        .Where(other => other.IsAlive && other.IsOurs != of.IsOurs)
        .MinBy(other => Vector3.Distance(other.Transform.Position, of.Transform.Position));

    internal void ShowNumber(ToyFighter hero, float harm) => _panels.ShowNumber(hero, (int)(harm * 2000), harm > 0.15f);

    /// <summary>A blade hits at once, an arrow or a spell flies first.</summary>
    internal void Strike(ToyFighter striker, ToyFighter enemy, float harm)
    {
        Vector3 towards = Vector3.Normalize(enemy.Transform.Position - striker.Transform.Position);
        switch (striker.Look.Clips)
        {
            case "Bow" or "Staff":
                Shoot(striker, enemy, () => Hit(enemy, harm, striker.Look.Clips == "Bow" ? "Hit" : "Burst", striker.Look.Gem));
                break;
            default:
                Effects.Play("Slash", striker.Transform.Position + towards * 0.9f + new Vector3(0, 1.1f, 0), striker.Look.Steel,
                    heading: striker.Transform.LocalEulerAngles.Y);
                striker.PlaySound("hit");
                Hit(enemy, harm, "Hit", Colour.White);
                break;
        }
    }

    internal void Cast(ToyFighter caster, ToyFighter enemy)
    {
        if (caster.Hero.Figure == "Heroes/Matins")
        {
            foreach (ToyFighter friend in _fighters.Where(one => one.IsAlive && one.IsOurs == caster.IsOurs))
                friend.TakeCare(0.2f);
            return;
        }
        if (caster.Look.Clips is "Bow" or "Staff")
        {
            Shoot(caster, enemy, () => Hit(enemy, 0.24f, "Burst", caster.Look.Gem));
            return;
        }
        Effects.Play("Slam", caster.Transform.Position + new Vector3(0, 0.05f, 0), caster.Look.Gem);
        foreach (ToyFighter near in _fighters.Where(one => one.IsOurs != caster.IsOurs && one.IsAlive
            && Vector3.Distance(one.Transform.Position, caster.Transform.Position) < 3.2f))
            Hit(near, 0.18f, "Hit", Colour.White);
    }

    protected override void OnCreate()
    {
        _figures = new FigureFactory(Host);
        Effects = new EffectPlayer(Host);
        _ = new BoardScene(Host);
        _panels = new ToyPanels(Host, new Portraits(Host, _figures));
        Effects.Play("Petals", BoardPlan.Centre + new Vector3(0, 4, 0), Colour.White);
        _music = Host.Sounds.Create("event:/Level/Fight");
        _music.Start();
        Host.Routines.Start(Play(), Owner);
    }

    protected override void OnDestroy()
    {
        _music.Stop(StopMode.AllowFadeOut);
        _music.Release();
    }

    protected override void OnLateUpdate() => _panels.Follow();

    private IEnumerable<Wait> Play()
    {
        while (true)
        {
            Round++;
            foreach (ToyFighter fighter in _fighters)
                fighter.Owner.Destroy();
            _fighters.Clear();
            foreach (ToyHero hero in ToyHero.Ours)
                Add(hero, true);
            foreach (ToyHero hero in ToyHero.Theirs)
                Add(hero, false);
            _panels.Begin(Round, _fighters);
            yield return Wait.Until(() => IsWon);
            bool isOurs = _fighters.Exists(one => one.IsAlive && one.IsOurs);
            Host.Sounds.PlayOnce(isOurs ? "event:/Result/Small win" : "event:/Result/Small lost");
            yield return Wait.Seconds(5);
        }
    }

    private void Add(ToyHero hero, bool isOurs)
    {
        SceneObject figure = _figures.Create(hero.Figure, Owner);
        figure.Transform.LocalPosition = BoardPlan.PlaceOf(hero.Column, hero.Row);
        figure.Transform.LocalEulerAngles = new Vector3(0, isOurs ? 180 : 0, 0);
        figure.Transform.LocalScale = new Vector3(HeroSize);
        TeamRing.Add(figure, isOurs ? ToyHero.OurColour : ToyHero.TheirColour);
        figure.Add<Flinch>();
        _fighters.Add((ToyFighter)figure.Add(
            new ToyFighter { Battle = this, Hero = hero, Look = _figures.LookOf(hero.Figure), IsOurs = isOurs }));
    }

    private void Hit(ToyFighter enemy, float harm, string effect, Colour colour)
    {
        Effects.Play(effect, enemy.Transform.Position + new Vector3(0, 1.1f, 0), colour);
        enemy.TakeHit(harm);
    }

    private void Shoot(ToyFighter from, ToyFighter to, Action arrived)
    {
        from.PlaySound("shot");
        SceneObject shot = Host.Scenes.Create("Shot", Owner);
        shot.Transform.Position = from.Transform.Position + new Vector3(0, 1.2f, 0);
        bool isArrow = from.Look.Clips == "Bow";
        if (isArrow)
            shot.Add<MeshView>().Mesh = Arrow;
        shot.Add(new ToyShot
        {
            Goal = to.Transform,
            Trail = Effects.Play(isArrow ? "Trail" : "Orb", Vector3.Zero, from.Look.Gem, shot),
            Arrived = () =>
            {
                from.PlaySound("hit");
                arrived();
            },
        });
    }

    private static MeshData BuildArrow()
    {
        var mesh = new MeshBuilder();
        mesh.Paint(0x8a5230).Cone(0.03f, 0.03f, 1, Place.At(turnX: 90), 4);
        mesh.Paint(0xe8f0ff, 0.6f).Cone(0, 0.09f, 0.24f, Place.At(z: 0.6f, turnX: 90), 4);
        mesh.Paint(0xff7a5a).Box(0.2f, 0.02f, 0.24f, Place.At(z: -0.42f));
        return mesh.Build();
    }
}
