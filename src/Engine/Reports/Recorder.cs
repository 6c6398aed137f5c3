using Hexbond.Engine.Logging;

namespace Hexbond.Engine.Reports;

/// <summary>Takes what an outside service would be told, and writes it to the log.</summary>
public sealed class Recorder
{
    private readonly string _service;
    private readonly Log _log;

    internal Recorder(string service, Log log)
    {
        _service = service;
        _log = log;
    }

    public event Action<Report>? Recorded;

    public void Record(string name, IReadOnlyDictionary<string, string> parameters)
    {
        _log.Info($"{_service}: {name} {string.Join(", ", parameters.Select(p => $"{p.Key}={p.Value}"))}".TrimEnd());
        Recorded?.Invoke(new Report(name, parameters));
    }
}
