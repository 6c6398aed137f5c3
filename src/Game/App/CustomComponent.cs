using Hexbond.Engine.Logging;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.App;

/// <summary>Starts the crash reports.</summary>
public sealed class CustomComponent : KeystoneComponent
{
    public override void Init() => CrashReportHandler.Initialize(GameEntry);
}

/// <summary>Hands every error that nobody has caught to the crash reports.</summary>
public sealed class CrashReportHandler : AppComponent
{
    // A failure that comes back every frame is one report.
    private readonly HashSet<(Type, string?)> _reported = [];

    /// <summary>The client's one handler, which is made when it is first asked for.</summary>
    public static CrashReportHandler Current(GameEntry gameEntry) =>
        gameEntry.Owner.Find(nameof(CrashReportHandler))?.Get<CrashReportHandler>()
        ?? gameEntry.Owner.AddChild(nameof(CrashReportHandler)).Add<CrashReportHandler>();

    public static void Initialize(GameEntry gameEntry) => Current(gameEntry);

    protected override void OnCreate()
    {
        Host.Log.Debug($"Screen: {Host.UI.WindowSize.X} x {Host.UI.WindowSize.Y}");
        Host.Log.Written += Report;
    }

    protected override void OnDestroy() => Host.Log.Written -= Report;

    private void Report(LogEntry entry)
    {
        if (entry.Exception is not { } exception || !_reported.Add((exception.GetType(), exception.StackTrace)))
            return;
        // Later, so that the report follows the error in the log instead of interrupting it.
        Host.MainThread.Post(() => Host.CrashReports.Record(
            exception.GetType().Name, new Dictionary<string, string> { ["message"] = exception.Message }));
    }
}
