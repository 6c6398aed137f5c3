using System.Diagnostics.CodeAnalysis;

namespace Hexbond.Simulation.Dormant.Serialization;

/// <summary>Checks on the texts of records.</summary>
public static class StringExpands
{
    /// <summary>Whether the text is null or empty. Despite the name, spaces count as content.</summary>
    public static bool IsNullOrWhitespace([NotNullWhen(false)] this string? value) => string.IsNullOrEmpty(value);
}
