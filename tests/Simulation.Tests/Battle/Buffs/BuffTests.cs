using Hexbond.Simulation.Battle.Units.Buffs;
using Hexbond.Simulation.Tests.Battle.Behaviour;

namespace Hexbond.Simulation.Tests.Battle.Buffs;

public class BuffTests
{
    private readonly TreeWorld _world = new(
        """{ "root": { "Say": { "text": "a", "updates": 2 } } }""",
        """{ "root": { "Say": { "text": "b" } } }""",
        """{ "root": { "Sequencer": [{ "Kill": {} }, { "Say": { "text": "c" } }] } }""",
        """{ "root": { "Say": { "text": "d", "updates": 99 } } }""");

    private readonly BuffHolder _holder;

    public BuffTests() => _holder = _world.World.Entities.CreateEntity<BuffHolder>(1);

    /// <summary>A tree can end with its first update, later, or never.</summary>
    [Theory]
    [InlineData(1, "| a | a |", 2)]
    [InlineData(2, "| b | |", 1)]
    [InlineData(4, "| d | d | d", 4)]
    [InlineData(TreeWorld.BuffWithoutTree, "| | |", 4)]
    public void ABuffLastsAsLongAsItsTree(int buff, string expected, int lastStep)
    {
        var id = Give(buff);
        var step = 1;
        for (; step <= 3; step++)
        {
            _world.Step();
            Assert.Equal(step < lastStep, _holder.Buffs.GetBuffEntity(buff) is not null);
        }

        Assert.Equal(expected, _world.Read());
        Assert.Equal(lastStep > 3, _world.World.Entities.GetEntity(id) is not null);
    }

    [Fact]
    public void ASecondOneAddsALayer()
    {
        var id = Give(4);
        _world.Step();
        Assert.Equal([id, id], [Give(4), Give(4)]);
        Assert.Equal(TreeWorld.MaxLayer, _holder.Buffs.GetBuffEntity(4)!.Layer);
        _world.Step();
        Assert.Equal("| d | d", _world.Read());
    }

    [Fact]
    public void ABuffThatIsAddedTwiceIsForgottenAtOnce()
    {
        _holder.Buffs.AddBuff(Running(4));
        _holder.Buffs.RemoveBuff(4);
        Assert.Null(_holder.Buffs.GetBuffEntity(4));
    }

    [Fact]
    public void KillingTheEntityEndsTheBuff()
    {
        _world.World.Entities.DoEntityDestroy(Running(4).Id);
        _world.Step(2);
        Assert.Equal("| d d! | |", _world.Read());
        Assert.Null(_holder.Buffs.GetBuffEntity(4));
    }

    /// <summary>The buff begins with one layer of two.</summary>
    [Theory]
    [InlineData(5, 2, 1, BuffState.Normal)]
    [InlineData(0, 1, 0, BuffState.Normal)]
    [InlineData(-5, 0, -1, BuffState.Dead)]
    public void LayersDecideTheStateButEndNoBuff(int change, int layer, int refreshLayer, BuffState state)
    {
        var buff = Running(4);
        buff.ChangeBuffState(refreshState: false);
        buff.ChangeBuffLayer(change);
        _world.Step();
        Assert.Equal(layer, _holder.Buffs.GetBuffData(4)?.Layer);
        Assert.Equal((refreshLayer, state), (buff.RefreshLayer, buff.BuffState));
        Assert.True(buff.GetBuffState());
    }

    [Theory]
    [InlineData(true, BuffState.HolderDead)]
    [InlineData(false, BuffState.Normal)]
    public void AnUnforcedRemovalTakesOnlyBuffsThatEndWithARebirth(bool isRebornDelete, BuffState state)
    {
        var buff = Running(4);
        buff.IsRebornDelete = isRebornDelete;
        buff.OnParentEntityDeadRemove(isForce: false);
        Assert.Equal((state, true), (buff.BuffState, buff.IsSurvival));
    }

    [Fact]
    public void AdditionsWithoutASourceCountForEveryBuffAndGoWithTheirOwn()
    {
        var (buff, buffs) = (Running(4), _holder.Buffs);
        buffs.ChangeNoneSourBuffAddition(4, 1);
        buffs.ChangeNoneSourBuffAddition(4, 1);
        buffs.ChangeNoneSourBuffAddition(6, 3);
        buffs.ChangeSourBuffAddition(4, sourId: 1, 50);
        buffs.ChangeSourBuffAddition(4, sourId: 1, 4);
        buffs.ChangeSourBuffAddition(6, sourId: 1, 100);
        Assert.Equal(9, buffs.GetBuffAddition(4));
        buff.OnParentEntityDeadRemove(isForce: true);
        Assert.Equal(3, buffs.GetBuffAddition(4));
    }

    [Fact]
    public void TheDeathOfTheHolderEndsAllItsBuffs()
    {
        int[] buffs = [Give(4), Give(4), Give(TreeWorld.BuffWithoutTree)];
        _world.Step();
        _holder.DoEntityDead();
        _world.Step(2);
        Assert.Equal("| d d d! d! | |", _world.Read());
        Assert.All(buffs, buff => Assert.Null(_world.World.Entities.GetEntity(buff)));
    }

    [Fact]
    public void ATreeThatKillsItsHolderGoesNoFurther()
    {
        Give(4);
        Give(3);
        _world.Step(2);
        Assert.Equal("| |", _world.Read());
        Assert.Equal([], _world.World.Entities.GetAllEntities());
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(99, 1)]
    [InlineData(1, 0)]
    public void WhatCannotBeGivenIsRefused(int buff, int layer) => Assert.Equal(-1, Give(buff, layer));

    private BaseBuffEntity Running(int buff)
    {
        Give(buff);
        _world.Step();
        return _holder.Buffs.GetBuffEntity(buff)!;
    }

    private int Give(int buff, int layer = 1) =>
        _world.World.GetSystem<BuffSystem>()!.CreateBuff(buff, _holder, _holder, layer, level: 0);
}
