using Hexbond.Engine.Logging;

namespace Hexbond.Engine.Platform;

/// <summary>Takes what an outside service would be told, and writes it to the log.</summary>
public sealed class Telemetry
{
    private readonly string _service;
    private readonly Log _log;

    internal Telemetry(string service, Log log)
    {
        _service = service;
        _log = log;
    }

    public event Action<TelemetryEvent>? Recorded;

    public void Record(string name, IReadOnlyDictionary<string, string> parameters)
    {
        _log.Info($"{_service}: {name} {string.Join(", ", parameters.Select(p => $"{p.Key}={p.Value}"))}".TrimEnd());
        Recorded?.Invoke(new TelemetryEvent(name, parameters));
    }
}

public sealed record TelemetryEvent(string Name, IReadOnlyDictionary<string, string> Parameters);
