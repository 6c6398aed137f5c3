using System.Numerics;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Drawing.Particles;
using Hexbond.Engine.Frames;
using Hexbond.Engine.Motion.Skeletons;
using Hexbond.Engine.Scenes;
using Hexbond.Game.Presentation.Figures;

namespace Hexbond.Game.Presentation.Toy;

/// <summary>One hero who looks for the nearest enemy, goes there and fights, until one of them lies on the ground.</summary>
internal sealed class ToyFighter : Component
{
    private const float Speed = 3.4f;
    private const float Elbow = 1.7f; // how near two heroes may stand
    private const int Blows = 4;      // that fill the mana for a skill
    private const float Swing = 0.08f; // seconds that a blow is heard before it hits

    private Animator _animator = null!;
    private ParticleEmitter? _dust;
    private float _heading;

    public ToyBattle Battle { get; set; } = null!;
    public ToyHero Hero { get; set; }
    public FigureLook Look { get; set; } = null!;
    public bool IsOurs { get; set; }
    public float Life { get; private set; } = 1;
    public float Mana { get; private set; }
    public bool IsAlive => Life > 0;
    public Transform Head => Owner.Get<BindPoints>()!.Find("HPRoot")!;

    private bool IsDistant => Look.Clips is "Bow" or "Staff";
    private float Reach => IsDistant ? 7.5f : 2.1f;

    public void TakeHit(float harm)
    {
        if (!IsAlive)
            return;
        Life = MathF.Max(0, Life - harm);
        Owner.Get<Flinch>()!.Hit();
        Battle.ShowNumber(this, harm);
    }

    public void FillMana() => GainMana(1);

    /// <summary>Lets one sound of this hero's kind of weapon be heard.</summary>
    public void PlaySound(string what) => Host.Sounds.PlayOnce($"event:/Battle/{Look.Clips} {what}");

    public void TakeCare(float share)
    {
        Life = MathF.Min(1, Life + share);
        Battle.Effects.Play("Heal", Transform.Position, Colour.FromRgb(0x9affa0));
    }

    protected override void OnStart()
    {
        _animator = Owner.Get<Animator>()!;
        _heading = IsOurs ? 180 : 0;
        Mana = Random.Shared.NextSingle() * 0.7f;
        Host.Routines.Start(Fight(), Owner);
    }

    protected override void OnUpdate()
    {
        float turn = MathF.IEEERemainder(_heading - Transform.LocalEulerAngles.Y, 360);
        Transform.LocalEulerAngles += new Vector3(0, turn * MathF.Min(1, Host.Clock.DeltaTime * 12), 0);
    }

    private IEnumerable<Wait> Fight()
    {
        yield return Wait.Seconds(0.6 + Random.Shared.NextSingle() * 0.5);
        while (IsAlive)
        {
            ToyFighter? enemy = Battle.NearestEnemy(this);
            if (enemy is null)
            {
                Rest();
                yield return Wait.Frame;
            }
            else if (Vector3.Distance(enemy.Transform.Position, Transform.Position) > Reach)
            {
                Run(enemy.Transform.Position);
                yield return Wait.Frame;
            }
            else
            {
                Rest();
                Face(enemy.Transform.Position);
                foreach (Wait wait in Mana >= 1 ? Cast(enemy) : Strike(enemy))
                    yield return wait;
            }
        }
        foreach (Wait wait in Fall())
            yield return wait;
    }

    private IEnumerable<Wait> Strike(ToyFighter enemy)
    {
        _animator.Play("attack", 0.12f);
        GainMana(1f / Blows);
        yield return Wait.Seconds(_animator.Clip!.Marks["hit"] - Swing);
        if (!IsDistant)
            PlaySound("strike");
        yield return Wait.Seconds(Swing);
        if (IsAlive)
            Battle.Strike(this, enemy, 0.05f + Random.Shared.NextSingle() * 0.04f);
        yield return Wait.Seconds(_animator.Clip!.Length - _animator.Time + 0.15 + Random.Shared.NextSingle() * 0.4);
    }

    private IEnumerable<Wait> Cast(ToyFighter enemy)
    {
        Mana = 0;
        _animator.Play("skill", 0.12f);
        Host.Sounds.PlayOnce($"event:/skills/{Hero.SkillSound}");
        Battle.Effects.Play("Cast", Transform.Position + new Vector3(0, 0.04f, 0), Look.Gem);
        yield return Wait.Seconds(_animator.Clip!.Marks["hit"]);
        if (IsAlive)
            Battle.Cast(this, enemy);
        yield return Wait.Seconds(_animator.Clip!.Length - _animator.Time + 0.3);
    }

    private IEnumerable<Wait> Fall()
    {
        Rest();
        Owner.Find("Ring")!.Active = false;
        _animator.Play("fall", 0.06f);
        yield return Wait.Seconds(_animator.Clip!.Marks["hit"]);
        Battle.Effects.Play("Fall", Transform.Position, Colour.White);
        PlaySound("fall");
        yield return Wait.Seconds(1.1);
        Battle.Effects.Play("Soul", Transform.Position, Look.Gem);
        Material material = Owner.Get<MeshView>()!.Materials[0];
        Host.Tweens.Float(0, 1, 0.7, gone => material.Set("Dissolve", gone));
        yield return Wait.Seconds(0.7);
        Owner.Active = false;
    }

    private void GainMana(float share)
    {
        if (IsOurs && Mana < 1 && Mana + share >= 1)
            Host.Sounds.PlayOnce("event:/skills/SkillFullEnergy");
        Mana += share;
    }

    private void Run(Vector3 goal)
    {
        if (_animator.Clip!.Name != "run")
        {
            _animator.Play("run", 0.15f);
            _dust = Battle.Effects.Play("Steps", Vector3.Zero, Colour.White, Owner);
        }
        Vector3 way = Vector3.Normalize(goal - Transform.Position);
        foreach (ToyFighter other in Battle.Fighters)
        {
            Vector3 apart = Transform.Position - other.Transform.Position;
            if (other != this && other.IsAlive && apart.Length() is > 0 and < Elbow and var near)
                way += apart / near * (Elbow - near) * 1.6f;
        }
        Transform.Position += way * Speed * Host.Clock.DeltaTime;
        Face(goal);
    }

    /// <summary>Ends a run or a cheer; a strike goes back to standing by itself.</summary>
    private void Rest()
    {
        _dust?.Stop();
        _dust = null;
        string wanted = Battle.IsWon && IsAlive ? "cheer" : "stand";
        if (_animator.Clip!.Name is "run" or "stand" && _animator.Clip.Name != wanted)
            _animator.Play(wanted, 0.2f);
    }

    private void Face(Vector3 place)
    {
        Vector3 way = place - Transform.Position;
        _heading = float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
    }
}
