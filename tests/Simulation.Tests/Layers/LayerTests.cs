using System.Text.RegularExpressions;
using Hexbond.Tests;

namespace Hexbond.Simulation.Tests.Layers;

/// <summary>Between projects the compiler holds who may name whom, and within two of them this.</summary>
public class LayerTests
{
    [Theory]
    [InlineData("Simulation", "Logging", "Math|Lockstep|Data|Battle|Dormant")]
    [InlineData("Simulation", "Math", "Lockstep|Data|Battle|Dormant")]
    [InlineData("Simulation", "Lockstep", "Data|Battle|Dormant")]
    [InlineData("Simulation", "Data", "Lockstep|Battle|Dormant")]
    [InlineData("Game", "App", "Diagnostics|Presentation|Match|Online|Screens")]
    [InlineData("Game", "Presentation", "Match|Online|Screens")]
    [InlineData("Game", "Match", "Online|Screens")]
    [InlineData("Game", "Online", "Screens")]
    public void AFolderNamesNothingAboveIt(string project, string folder, string above)
    {
        // In a using or before a type.
        Regex name = new($@"(?<![\w.])((Hexbond\.)?{project}\.)?({above})[.;]");
        var found =
            from file in Repository.FilesBelow($"src/{project}/{folder}", "*.cs")
            from match in name.Matches(File.ReadAllText(file))
            select $"{Path.GetFileName(file)} names {match.Value}";
        Assert.Empty(found);
    }
}
