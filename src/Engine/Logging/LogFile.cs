using System.Globalization;
using System.Text;

namespace Hexbond.Engine.Logging;

/// <summary>Writes the log of one run to a file of limited size, and keeps the files of the latest runs.</summary>
public sealed class LogFile : IDisposable
{
    /// <summary>In bytes. The beginning is kept: the first error usually explains those that follow.</summary>
    public const int MaxLength = 4 * 1024 * 1024;

    private const int RunsKept = 20;

    private readonly Log _log;
    private readonly StreamWriter _writer;
    private readonly Lock _use = new();
    private bool _closed;

    /// <exception cref="IOException">The file can't be made.</exception>
    public LogFile(Log log, string path)
    {
        // The writer's own encoding would throw at half a surrogate pair.
        _writer = new StreamWriter(path, append: false, new UTF8Encoding(false)) { AutoFlush = true };
        _log = log;
        _log.Written += Write;
    }

    /// <returns>Null when the folder can't be written; the log says so.</returns>
    public static LogFile? Open(Log log, string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            DeleteOldRuns(folder);
            var run = DateTime.Now.ToString("yyyy-MM-dd HH-mm-ss-fff", CultureInfo.InvariantCulture);
            return new LogFile(log, Path.Combine(folder, run + ".log"));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            log.Error($"No log can be kept in '{folder}': {exception.Message}");
            return null;
        }
    }

    public void Dispose()
    {
        _log.Written -= Write;
        lock (_use)
        {
            _closed = true;
            try
            {
                _writer.Dispose();
            }
            catch (IOException)
            {
                // A full disk refuses once more what it has refused before.
            }
        }
    }

    private static void DeleteOldRuns(string folder)
    {
        foreach (var old in Directory.GetFiles(folder, "*.log").Order(StringComparer.Ordinal).SkipLast(RunsKept - 1))
            File.Delete(old);
    }

    private void Write(LogEntry entry)
    {
        lock (_use)
        {
            // Another thread may still be on its way here when the file is closed.
            if (_closed)
                return;
            try
            {
                _writer.WriteLine($"{DateTime.Now.ToString("HH:mm:ss.fff", CultureInfo.InvariantCulture)} {entry}");
                _closed = _writer.BaseStream.Position >= MaxLength;
                if (_closed)
                    _writer.WriteLine("The log is full; the rest of this run is left out.");
            }
            catch (IOException)
            {
                // A full disk: the game goes on, and telling the log about it would only end here again.
            }
        }
    }
}
