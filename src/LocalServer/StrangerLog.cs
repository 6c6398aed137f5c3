namespace Hexbond.LocalServer;

/// <summary>
/// Logs what strangers can bring about as often as they like. Each line comes once a minute, or it would fill the disk.
/// </summary>
internal sealed class StrangerLog(ServerOptions options)
{
    /// <summary>In a minute. Some line may hold what a stranger has sent, and so always be another one.</summary>
    private const int MaxLines = 20;

    private readonly Lock _lock = new();
    private readonly HashSet<string> _lines = [];
    private int _leftOut;

    public void Write(string line)
    {
        lock (_lock)
        {
            if (_lines.Count == 0)
                _ = EndMinuteAsync();
            if (_lines.Count < MaxLines && _lines.Add(line))
                options.Log(line);
            else
                _leftOut++;
        }
    }

    private async Task EndMinuteAsync()
    {
        await Task.Delay(TimeSpan.FromMinutes(1), options.Clock);
        lock (_lock)
        {
            if (_leftOut > 0)
                options.Log($"{_leftOut} more lines like these were left out.");
            _lines.Clear();
            _leftOut = 0;
        }
    }
}
