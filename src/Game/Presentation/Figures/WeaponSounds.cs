using Hexbond.Engine;

namespace Hexbond.Game.Presentation.Figures;

/// <summary>What is heard of a fight beside the skills. Each way to fight has sounds of its own.</summary>
internal static class WeaponSounds
{
    /// <summary>The weapon swings, or something leaves it.</summary>
    public static void Attack(EngineHost host, FigureLook look) =>
        Play(host, look.Clips, look.Clips is "Bow" or "Staff" ? "shot" : "strike");

    /// <summary>What no hero has sent sounds like magic.</summary>
    public static void Hit(EngineHost host, FigureLook? attacker) => Play(host, attacker?.Clips ?? "Staff", "hit");

    public static void Fall(EngineHost host, FigureLook look) => Play(host, look.Clips, "fall");

    private static void Play(EngineHost host, string weapon, string what) =>
        host.Sounds.PlayOnce($"event:/Battle/{weapon} {what}");
}
