namespace Hexbond.Engine.Sound;

public enum SoundAction
{
    Create,
    Start,
    SetParameter,
    Stop,
    Release,
}
