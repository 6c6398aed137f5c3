using System.Text.RegularExpressions;
using Hexbond.Tests;

namespace Hexbond.Simulation.Tests.Layers;

/// <summary>Between projects the compiler holds who may name whom, and within the simulation this.</summary>
public class LayerTests
{
    [Theory]
    [InlineData("Logging", "Math|Lockstep|Data|Battle|Dormant")]
    [InlineData("Math", "Lockstep|Data|Battle|Dormant")]
    [InlineData("Lockstep", "Data|Battle|Dormant")]
    [InlineData("Data", "Lockstep|Battle|Dormant")]
    public void AFolderNamesNothingAboveIt(string folder, string above)
    {
        // In a using or before a type.
        Regex name = new($@"(?<![\w.])((Hexbond\.)?Simulation\.)?({above})[.;]");
        var found =
            from file in Repository.FilesBelow($"src/Simulation/{folder}", "*.cs")
            from match in name.Matches(File.ReadAllText(file))
            select $"{Path.GetFileName(file)} names {match.Value}";
        Assert.Empty(found);
    }
}
