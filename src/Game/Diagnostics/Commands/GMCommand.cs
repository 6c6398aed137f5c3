using System.Text.RegularExpressions;
using Hexbond.Engine;

namespace Hexbond.Game.Diagnostics.Commands;

/// <summary>
/// A command of the debug console. Derive from it, with a constructor without arguments, in an assembly that the
/// <see cref="GMSystem"/> is given.
/// </summary>
public abstract class GMCommand
{
    private const string ParameterPattern = @"\s+([A-z]|[0-9])+";

    /// <summary>The command word, in any case. It is itself a regular expression.</summary>
    public string Match { get; protected init; } = "";

    /// <summary>What it does, shown after the word.</summary>
    public string MatchName { get; protected init; } = "";

    public IReadOnlyList<string> ParamNames { get; protected init; } = [];

    /// <summary>Whether the console closes when the command has answered.</summary>
    public bool CloseOnSend { get; protected init; }

    /// <summary>The engine of the console that has made this command.</summary>
    protected internal EngineHost Host { get; internal set; } = null!;

    /// <summary>Whether a line is the word, followed by one run of letters or digits for each parameter.</summary>
    public virtual bool Vaild(string content) => Regex.IsMatch(
        content.Trim().ToLowerInvariant(),
        $"^{Match.ToLowerInvariant()}{string.Concat(Enumerable.Repeat(ParameterPattern, ParamNames.Count))}$");

    /// <returns>The text to print.</returns>
    public abstract Task<string> Handle(string[] parameters);

    /// <summary>Runs a whole line, with its command word.</summary>
    public Task<string> Handle(string input) => Handle([.. SplitWords(input).Skip(1)]);

    /// <summary>The word, its parameters and its name, with color tags.</summary>
    public string GetFormatDispaly()
    {
        var parameters = string.Concat(ParamNames.Select(name => $" [{name}]"));
        return Match + (parameters.Length > 0 ? parameters.RichColor(DebugExpand.Highlight) : "")
            + $" ({MatchName})".RichColor(DebugExpand.Answer);
    }

    internal static string[] SplitWords(string line) =>
        line.Split(default(char[]), StringSplitOptions.RemoveEmptyEntries);
}
