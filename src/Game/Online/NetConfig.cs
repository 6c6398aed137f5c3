namespace Hexbond.Game.Online;

/// <summary>What the room server and its clients agree on.</summary>
public static class NetConfig
{
    /// <summary>The client's version, which goes with every login.</summary>
    public const string Version = "0.0.1";

    public const int Port = 10187;
    public const int ServerLogicFrameIntervalMs = 100;
    public const float ClientLogicFrameDeltaSec = 0.1f;
}
