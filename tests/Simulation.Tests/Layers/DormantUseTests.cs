using System.Text.RegularExpressions;
using Hexbond.Tests;

namespace Hexbond.Simulation.Tests.Layers;

/// <summary>
/// What no match uses may name everything else, but not the other way round: so it can be skipped, and taken out.
/// </summary>
public partial class DormantUseTests
{
    /// <summary>The live files that may name code of a folder "Dormant", each with its reason.</summary>
    private static readonly Dictionary<string, string> Reasons = new()
    {
        ["src/Engine/EngineHost.cs"] = "the stage's physics has its place within a frame",
        ["src/Game/GameEntry.cs"] = "the lobby's components and services start in the order of all others",
        ["src/Simulation/Battle/Behaviour/BattleTasks/Properties/BasePropertySetterAction.cs"] =
            "trees may choose the task, which fills a component that no unit has yet",
    };

    [Fact]
    public void OnlyTheListedFilesNameWhatNoMatchUses()
    {
        string[] found =
        [
            .. from file in Repository.FilesBelow("src", "*.cs")
            let path = Path.GetRelativePath(Repository.Root, file).Replace(Path.DirectorySeparatorChar, '/')
            where !path.Contains("/Dormant/") && DormantName().IsMatch(File.ReadAllText(file))
            select path
        ];

        var unlisted = found.Except(Reasons.Keys);
        Assert.True(!unlisted.Any(), "Let the dormant side plug itself in, as by extension members, "
            + "or list the file with its reason:\n" + string.Join('\n', unlisted));

        var unused = Reasons.Keys.Except(found);
        Assert.True(!unused.Any(), "These need no place in the list any more:\n" + string.Join('\n', unused));
    }

    // In a using or before a type.
    [GeneratedRegex(@"\bDormant[.;]")]
    private static partial Regex DormantName();
}
