using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Reading;

namespace Hexbond.Rounds;

/// <summary>The game's own behaviour trees.</summary>
public static class GameTrees
{
    public static GraphLibrary Shared { get; } = new(
        from path in Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "content", "trees"), "*.json").Order()
        select new GraphFile($"trees/{Path.GetFileName(path)}", File.ReadAllText(path)));
}
