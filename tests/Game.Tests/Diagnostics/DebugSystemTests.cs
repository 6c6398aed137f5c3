using Hexbond.Game.Diagnostics.Records;
using Hexbond.Rounds;
using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Battle.Units.Combat;

namespace Hexbond.Game.Tests.Diagnostics;

public sealed class DebugSystemTests
{
    private const int Steps = 130;
    private const string Tick = "- Tick : ";

    private static readonly Type[] DebugSystems = [typeof(DebugWriteFileSystem), typeof(LogSystem), typeof(DumpSystem)];

    [Fact]
    public void TheDumpsOfTwoClientsPartAtTheValueThatDiffers()
    {
        const int faultyStep = 3;
        using DebugRig first = new(), second = new();
        var (sound, faulty) = (Begin(first), Begin(second));
        var heroId = 0;
        for (var step = 1; step <= Steps; step++)
        {
            if (step == faultyStep)
            {
                var hero = faulty.GetAllHeroEntity()[1];
                hero.GetTypeOfComponent<HPComponent>()!.SetHpValue(77);
                heroId = hero.Id;
            }

            sound.Step();
            faulty.Step();
        }

        Assert.Equal(99, Dump(first).Count(IsTick));
        sound.OnDispose();
        faulty.OnDispose();

        var (expected, actual) = (Dump(first), Dump(second));
        var equal = actual[..expected.CommonPrefixLength(actual)];
        Assert.EndsWith("CurrentHp : 77", actual[equal.Length]);
        Assert.Contains($"HeroEntity - [{heroId},", equal.Last(line => line.Contains("Entity - [")));
        Assert.Equal(Tick + faultyStep, equal.Last(IsTick));
        Assert.All([expected, actual], dump =>
            Assert.Equal(Enumerable.Range(1, Steps).Select(step => Tick + step), dump.Where(IsTick)));

        (expected, actual) = (Dump(first, "units_"), Dump(second, "units_"));
        Assert.Matches(
            $@"^Tick {faultyStep} HeroEntity \[{heroId},\d+\] CurrentHp : 77$",
            actual[expected.CommonPrefixLength(actual)]);
        Assert.All([expected, actual], dump => Assert.StartsWith($"Tick {Steps} ", dump.Last(line => line != "")));
    }

    [Fact]
    public void TwoWorldsOfOneSecondShareNoFile()
    {
        using DebugRig rig = new();
        var (first, second) = (Begin(rig), Begin(rig));

        first.Step();
        second.Step();
        second.Step();
        first.OnDispose();
        second.OnDispose();

        var later = File.ReadLines(rig.Profile.File($"FrameRecords/record_{DebugRig.Stamp}_2.txt"));
        Assert.Equal((1, 2), (Dump(rig).Count(IsTick), later.Count(IsTick)));
    }

    [Fact]
    public void TheDebugSystemsChangeNoHash()
    {
        using DebugRig rig = new();
        var (plain, watched) = (Begin(null), Begin(rig));
        for (var step = 0; step < Steps; step++)
        {
            plain.Step();
            watched.Step();
            Assert.Equal(plain.HashCode, watched.HashCode);
            Assert.Equal(BattleChecksum.Fold(0, plain), BattleChecksum.Fold(0, watched));
        }

        rig.Tools.LockStepLog.SaveFile(1);
        Assert.Empty(rig.Complaints);
    }

    [Fact]
    public void TheErrorsOfAllThreadsAreRecordedWhileTheWorldLives()
    {
        using DebugRig rig = new();
        var (world, log) = (Begin(rig), rig.Host.Log);

        log.Warning("only a warning");
        Parallel.For(0, 20, _ => log.Error("broken", new TimeoutException("late")));
        world.OnDispose();
        log.Error("afterwards");

        Assert.Equal(
            string.Concat(Enumerable.Repeat("broken\nSystem.TimeoutException: late\n\n\n", 20)),
            rig.Read($"LogRecords/log_{DebugRig.Stamp}.txt"));
    }

    [Fact]
    public void AnErrorWithHalfACharacterIsRecordedAndNotThrownBack()
    {
        using DebugRig rig = new();
        Begin(rig);

        rig.Host.Log.Error("cut \ud83d");

        Assert.StartsWith("cut \ufffd\n", rig.Read($"LogRecords/log_{DebugRig.Stamp}.txt"));
    }

    [Theory]
    [InlineData("LogRecords/log_")]
    [InlineData("FrameRecords/record_")]
    [InlineData("FrameRecords/units_")]
    public void AFullDiskIsToldOnceAndTheBattleGoesOn(string prefix)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Needs a device that is always full.");
        using DebugRig rig = new();
        var world = Begin(rig);
        var file = rig.Profile.File($"{prefix}{DebugRig.Stamp}.txt");
        File.Delete(file);
        File.CreateSymbolicLink(file, "/dev/full");

        for (var step = 0; step < Steps; step++)
        {
            rig.Host.Log.Error("broken");
            world.Step();
        }

        world.OnDispose();
        Assert.Contains("No space left", Assert.Single(rig.Complaints, line => line != "Error: broken"));
    }

    /// <summary>Always the same round; with a rig, its world lists the debug systems last.</summary>
    private static RoundWorld Begin(DebugRig? rig)
    {
        RoundWorld world = new(GameSetup.New(seed: 5) with { Services = rig?.Host.Services });
        if (rig is not null)
        {
            world.AttachSystemToWorld(DebugSystems);
            world.GetSystem<DebugWriteFileSystem>()!.OnStart();
        }

        var round = SampleRound.Random(seed: 5);
        world.Round.Begin(round.Players, round.Opponents);
        return world;
    }

    private static string[] Dump(DebugRig rig, string prefix = "record_") =>
        File.ReadAllLines(rig.Profile.File($"FrameRecords/{prefix}{DebugRig.Stamp}.txt"));

    private static bool IsTick(string line) => line.StartsWith(Tick, StringComparison.Ordinal);
}
