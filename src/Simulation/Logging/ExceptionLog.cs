namespace Hexbond.Simulation.Logging;

/// <summary>Logs each error text once, since what fails in one step tends to fail in every step.</summary>
public sealed class ExceptionLog
{
    private readonly SortedSet<string> _logged = new(StringComparer.Ordinal);

    /// <param name="source">What has failed, as the subject of a sentence.</param>
    /// <param name="exception">Its message is the text that counts.</param>
    public void Report(string source, Exception exception)
    {
        if (_logged.Add(exception.Message))
            SimulationLog.Listener?.Error($"{source} failed. {exception}");
    }
}
