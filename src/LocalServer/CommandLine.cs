using System.CommandLine;
using System.Diagnostics.CodeAnalysis;

namespace Hexbond.LocalServer;

/// <summary>Parses the command line of the game and of the server, so that both answer and refuse alike.</summary>
public static class CommandLine
{
    public const int UsageError = 2;

    /// <summary>Answers --help and --version, and refuses what the command doesn't know.</summary>
    /// <param name="answer">Takes what is said in place of the terminal.</param>
    /// <returns>Whether the program should start. If not, everything has been said, and it only has to exit.</returns>
    public static bool TryParse(
        RootCommand command, string[] args, [NotNullWhen(true)] out ParseResult? result, out int exitCode,
        TextWriter? answer = null)
    {
        var parsed = command.Parse(args);
        (result, exitCode) = (null, 0);
        if (parsed.Errors.Count > 0)
        {
            var errors = answer ?? Console.Error;
            foreach (var error in parsed.Errors)
                errors.WriteLine(error.Message);
            errors.WriteLine("--help lists the options.");
            exitCode = UsageError;
        }
        else if (parsed.Action is not null)
        {
            exitCode = parsed.Invoke(new InvocationConfiguration { Output = answer ?? Console.Out });
        }
        else
        {
            result = parsed;
        }

        return result is not null;
    }
}
