using System.Numerics;
using Hexbond.Engine.Animation;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics.Particles;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Timing;
using Hexbond.Game.Presentation.Effects;
using Hexbond.Game.Presentation.Figures;
using Hexbond.Simulation.Battle.Listening;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Battle.Units.Properties;
using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Game.Presentation.Battle;

/// <summary>A hero's figure: it walks, faces, strikes, casts, flinches and falls as the battle says.</summary>
internal sealed class HeroEntityView : EntityView
{
    private const float Size = 1.5f;
    private const float LongestStep = 1.8f;

    // How far the running feet reach in a second, for a figure of normal size.
    private const float ClipSpeed = 1.9f;

    // A bullet leaves when the spell time is over, and hits in one of the next logic steps.
    private const float BulletSeconds = 0.15f;

    // Seen from above, somebody who lies with the head away from the player seems to stand.
    private const float FallingTurn = 70;

    private const double LyingSeconds = 1.1;

    private static readonly Color GhostColor = new(1.2f, 1.7f, 2.2f, 0.6f);

    private Animator _animator = null!;
    private ParticleEmitter? _dust;
    private float _heading;
    private float _health;
    private bool _runs;

    public required FigureLook Look { get; init; }

    public required EffectPlayer Effects { get; init; }

    public HeroEntity Hero => (HeroEntity)Entity;

    public void Play(AnimTypeEnum animation)
    {
        _runs = animation == AnimTypeEnum.Run;
        switch (animation)
        {
            case AnimTypeEnum.Idle when _animator.Clip!.Name is "run" or "skill":
                Stand();
                break;
            case AnimTypeEnum.Attack:
                Act("attack", Hero.DrHero.Skill[0], Hero.GetProperty(HeroProperty.AttackSpeed).AsFloat());
                break;
            case AnimTypeEnum.Skill:
                Act("skill", Hero.DrHero.Skill[1], 1);
                break;
        }
    }

    public override void FollowStep()
    {
        base.FollowStep();
        if (_animator.Clip!.Name == "cheer")
            return;
        _heading = Entity.transform.deg.AsFloat();
        Run(_runs);
        _runs = false;
    }

    /// <summary>Feels a hit, the harder the more health it takes.</summary>
    public void ShowHealth(float fraction)
    {
        if (fraction < _health)
            Owner.Get<Flinch>()!.Hit(MathF.Min(1.4f, 0.5f + (_health - fraction) * 4));
        _health = fraction;
    }

    /// <summary>The weapon swings, or something leaves it.</summary>
    public void Shoot(SceneObject bullet)
    {
        Sound(Look.Clips is "Bow" or "Staff" ? "shot" : "strike");
        if (Look.Clips == "Bow")
            Arrow.Add(bullet);
    }

    public void SoundHit() => Sound("hit");

    public void ShowAsGhost()
    {
        var material = new Material(blend: Blend.Alpha);
        material.Set("Tint", GhostColor);
        Owner.Get<MeshView>()!.Materials = [material];
    }

    /// <summary>Turns to the player and is glad.</summary>
    public void Cheer()
    {
        _heading = 0;
        Do("cheer", 0.25f);
    }

    public override Transform PointOf(string? name) => Owner.Get<BindPoints>()!.Find(name ?? "Origin") ?? Transform;

    protected override void OnCreate()
    {
        base.OnCreate();
        _animator = Owner.Get<Animator>()!;
        _heading = Transform.LocalEulerAngles.Y;
        _health = 1;
        Transform.LocalScale = new Vector3(Size * Hero.DrHero.BodyScale.AsFloat());
        Owner.Add<Flinch>();
    }

    protected override void OnUpdate()
    {
        var turn = MathF.IEEERemainder(_heading - Transform.LocalEulerAngles.Y, 360);
        Transform.LocalEulerAngles += new Vector3(0, turn * MathF.Min(1, Host.Clock.DeltaTime * 12), 0);
    }

    protected override void Disappear() => Host.Routines.Start(Fall(), Owner);

    private void Sound(string what) => Host.Sounds.PlayOnce($"event:/Battle/{Look.Clips} {what}");

    // A hero that finds no way runs on the spot, by the rules. It is seen to stand.
    private void Run(bool runs)
    {
        var distance = Vector3.Distance(From, Goal);
        if (distance > LongestStep)
            JumpToGoal();
        var isRunning = _animator.Clip!.Name == "run";
        if (runs && distance > 0.01f)
        {
            _animator.Speed = distance / BattleView.StepSeconds / (ClipSpeed * Transform.LocalScale.X);
            if (isRunning)
                return;
            _animator.Play("run", 0.15f);
            _dust = Effects.Play("Effects/Steps", Vector3.Zero, Color.White, Owner);
        }
        else if (isRunning)
        {
            Stand();
        }
    }

    private void Stand() => Do("stand", 0.2f);

    private void Do(string clip, float fadeSeconds)
    {
        _dust?.Stop();
        _dust = null;
        _animator.Speed = 1;
        _animator.Play(clip, fadeSeconds);
    }

    /// <summary>Moves so fast that the blow is seen when it falls.</summary>
    private void Act(string clip, int skill, float slowness)
    {
        Do(clip, 0.1f);
        var seconds = Hero.World.Tables.RequireDataRow<DRSkill>(skill).SpellTime / 1000f * slowness + BulletSeconds;
        _animator.Speed = Math.Clamp(_animator.Clip!.Events["hit"] / seconds, 0.5f, 2.5f);
    }

    private IEnumerable<Wait> Fall()
    {
        Do("fall", 0.06f);
        _heading += FallingTurn;
        Owner.Find("Ring")!.Active = false;
        yield return Wait.Seconds(_animator.Clip!.Events["hit"]);
        Sound("fall");
        yield return Wait.Seconds(LyingSeconds);
        Effects.Play("Effects/Soul", Transform.Position, Look.Gem);
        var material = Owner.Get<MeshView>()!.Materials[0];
        Host.Tweens.Float(0, 1, 0.7, gone => material.Set("Dissolve", gone)).OwnedBy(Owner);
        yield return Wait.Seconds(0.7);
        Owner.Active = false;
    }
}
