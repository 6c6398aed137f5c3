using Hexbond.Engine.Timing;
using Hexbond.Simulation;
using Hexbond.Simulation.Logging;

namespace Hexbond.Game.App.Settings;

/// <summary>
/// Writes to the log of the client that is at work, so one helper serves all clients of a process. Of the simulation
/// it passes on errors and warnings only.
/// </summary>
public sealed class DefaultLogHelper : ISimulationLog
{
    public void Log(KeystoneLogLevel level, object? message)
    {
        var (log, text) = (MainThread.CurrentLog, $"{message}");
        switch (level)
        {
            case KeystoneLogLevel.Debug: log?.Debug($"<color=#888888>{text}</color>"); break;
            case KeystoneLogLevel.Info: log?.Info(text); break;
            case KeystoneLogLevel.Warning: log?.Warning(text); break;
            case KeystoneLogLevel.Error: log?.Error(text); break;
            default: throw new KeystoneException(text);
        }
    }

    void ISimulationLog.Info(string message) { }

    void ISimulationLog.Warning(string message) => Log(KeystoneLogLevel.Warning, message);

    void ISimulationLog.Error(string message) => Log(KeystoneLogLevel.Error, message);
}

public enum KeystoneLogLevel
{
    Debug = 0,
    Info = 1,
    Warning = 2,
    Error = 3,
    Fatal = 4,
}
