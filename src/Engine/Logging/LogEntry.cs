namespace Hexbond.Engine.Logging;

public sealed record LogEntry(LogLevel Level, string Text, Exception? Exception = null)
{
    public override string ToString() =>
        Exception is null ? $"{Level}: {Text}" : $"{Level}: {Text}{Environment.NewLine}{Exception}";
}

public enum LogLevel
{
    Debug,
    Info,
    Warning,
    Error,
}
