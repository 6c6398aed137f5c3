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
        Try(() => Path = CreateUnique(tools.Paths.TimestampedFile(folder, prefix)));
    }

    public string Path { get; private set; } = "";

    public bool HasFailed { get; private set; }

    /// <summary>Lines end alike on all systems, or a diff of two clients' files would show every one.</summary>
    public void AppendLine(string text) =>
        Try(() => File.AppendAllText(Path, text.Replace("\r\n", "\n") + "\n", DataPaths.TextEncoding));

    /// <summary>Names go by the second, so a second world of that second gets "_2" behind its name.</summary>
    private static string CreateUnique(string wanted)
    {
        for (var number = 1; ; number++)
        {
            var path = number == 1 ? wanted : wanted.Insert(wanted.LastIndexOf('.'), $"_{number}");
            try
            {
                File.Open(path, FileMode.CreateNew).Dispose();
                return path;
            }
            catch (IOException) when (File.Exists(path))
            {
                // Taken; the next number is tried.
            }
        }
    }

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
