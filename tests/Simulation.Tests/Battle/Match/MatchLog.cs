using System.Reflection;
using Hexbond.Simulation.Battle.Match;
using Hexbond.Simulation.Battle.Units.Teams;

namespace Hexbond.Simulation.Tests.Battle.Match;

/// <summary>A listener that writes every call down, with those of its arguments that are plain values.</summary>
public class MatchLog : DispatchProxy
{
    public List<string> Calls { get; } = [];

    /// <summary>The logic step of each call.</summary>
    public List<int> Steps { get; } = [];

    public Func<int> Clock { get; set; } = () => 0;

    public IMatchListener Listener => (IMatchListener)this;

    public static MatchLog New() => (MatchLog)Create<IMatchListener, MatchLog>();

    public IEnumerable<string> Of(params string[] names) => Calls.Where(call => names.Contains(call.Split(' ')[0]));

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        var values = args!.Select(value => value switch
        {
            null => "none",
            RoundResultInfo(var result, var fight, var round, var score, var bonus) =>
                $"{result} {fight}.{round} {score}+{bonus}",
            RejoinPoint(var fight, var steps) => $"{fight} {steps}",
            string text => text.Split('/')[^1],
            int or long or bool or FactionEnum or GameResultType => $"{value}",
            _ => null,
        });
        Calls.Add(string.Join(' ', [targetMethod!.Name, .. values.OfType<string>()]));
        Steps.Add(Clock());
        return null;
    }
}
