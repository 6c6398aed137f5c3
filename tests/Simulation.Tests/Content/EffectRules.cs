using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Simulation.Tests.Content;

internal static class EffectRules
{
    public static IEnumerable<string> Check(ContentTables content) => content.Check<DREffectData>(
        ("Path names an effect's file", row => ContentTables.HasFile($"Art/Entities/{row.Path}.effect.json")),
        ("Duration is above 0 seconds, or -1 for endless", row => row.Duration > 0 || row.Duration == -1),
        ("Offset and Rotation have 3 numbers", row => row.Offset.Count == 3 && row.Rotation.Count == 3));
}
