namespace Hexbond.Protocol.PbAshvale;

/// <summary>What a player does with an <see cref="Input"/>: the values of its <see cref="Input.Sid"/>.</summary>
public enum SendMessageEnum
{
    None = 0,
    Switch = 1,
    SelectReady = 2,
    ReleaseSkill = 3,
    AutoSkill = 4,
    FightInfo = 5,
}
