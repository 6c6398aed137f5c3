using Hexbond.Engine.Platform;
using Hexbond.Simulation.Battle.Match;

namespace Hexbond.Game.Online.Room;

/// <summary>
/// Where a client enters its match again after a lost link or a crash: at the end of the last fight, or at the
/// start. Every change is saved at once, since a crash gives no warning.
/// </summary>
public sealed class StoredRejoinPoint(Preferences preferences)
{
    private const string FrameKey = "ReconnectFrameID", FightKey = "FightCount", StepsKey = "ScoreScreenStepsLeft";

    /// <summary>The frame that carried the own score after the last fight.</summary>
    public int FrameID => preferences.GetInt(FrameKey);

    public RejoinPoint Point => new(preferences.GetInt(FightKey), preferences.GetInt(StepsKey));

    public void Store(int frameId, RejoinPoint point)
    {
        preferences.Set(FrameKey, frameId);
        preferences.Set(FightKey, point.FightCount);
        preferences.Set(StepsKey, point.StepsLeft);
        preferences.Save();
    }

    public void Reset() => Store(frameId: 0, new(FightCount: 1, StepsLeft: 0));
}
