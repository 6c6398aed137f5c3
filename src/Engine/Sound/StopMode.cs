namespace Hexbond.Engine.Sound;

public enum StopMode
{
    AllowFadeOut = 0,
    Immediate = 1,
}
