namespace Hexbond.Engine.Reports;

public sealed record Report(string Name, IReadOnlyDictionary<string, string> Parameters);
