using Hexbond.Engine.Logging;

namespace Hexbond.Game.Diagnostics.Records;

/// <summary>
/// A text file that a world appends to. A debug aid must not end the battle that it watches, so the first failure is
/// logged, once, and nothing more is written.
/// </summary>
internal sealed class RecordFile
{
    private readonly Log _log;

    public RecordFile(DebugTools tools, string folder, string prefix)
    {
        _log = tools.Log;
        Try(() => File.AppendAllText(Path = tools.Paths.TimestampedFile(folder, prefix), ""));
    }

    public string Path { get; private set; } = "";

    public bool HasFailed { get; private set; }

    public void AppendLine(string text) => Try(() => File.AppendAllText(Path, text + "\n", DataPaths.TextEncoding));

    private void Try(Action write)
    {
        if (HasFailed)
            return;
        try
        {
            write();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Before the error is logged: the log's errors may be what this file records.
            HasFailed = true;
            _log.Error($"A debug record can't be written, and ends here: {exception.Message}");
        }
    }
}
