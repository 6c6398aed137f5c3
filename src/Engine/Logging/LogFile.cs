using System.Globalization;

namespace Hexbond.Engine.Logging;

/// <summary>Writes the log of one run to a file of its own, and keeps the files of the latest runs.</summary>
public sealed class LogFile : IDisposable
{
    private const int RunsKept = 20;

    private readonly Log _log;
    private readonly StreamWriter _writer;
    private readonly Lock _use = new();
    private bool _closed;

    public LogFile(Log log, string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var old in Directory.GetFiles(folder, "*.log").Order(StringComparer.Ordinal).SkipLast(RunsKept - 1))
            File.Delete(old);
        var run = DateTime.Now.ToString("yyyy-MM-dd HH-mm-ss-fff", CultureInfo.InvariantCulture);
        _writer = new StreamWriter(Path.Combine(folder, run + ".log")) { AutoFlush = true };
        _log = log;
        _log.Written += Write;
    }

    public void Dispose()
    {
        _log.Written -= Write;
        lock (_use)
        {
            _closed = true;
            _writer.Dispose();
        }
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
            }
            catch (IOException)
            {
                // A full disk: the game goes on, and telling the log about it would only end here again.
            }
        }
    }
}
