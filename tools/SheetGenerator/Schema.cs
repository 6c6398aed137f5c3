namespace Hexbond.SheetGenerator;

/// <summary>All that the description files say, and what is wrong with them.</summary>
public sealed class Schema
{
    /// <summary>The row class in which the enumerations are nested.</summary>
    public const string EnumHolder = "EnumTypeExcel";

    public List<EnumDefinition> Enums { get; } = [];

    /// <summary>In the order of their include tags.</summary>
    public List<RowDefinition> Rows { get; } = [];

    public List<SchemaError> Errors { get; } = [];
}

public sealed record SourcePlace(string File, int Line);

public sealed record SchemaError(SourcePlace Place, string Message);

public sealed record EnumDefinition(string Name, string[] Values);

/// <param name="IsSheet">False for a row class that no sheet holds.</param>
public sealed record RowDefinition(SourcePlace Place, string Name, int IncludeTag, bool IsSheet)
{
    /// <summary>In the order of their tags, which count from 1.</summary>
    public List<MemberDefinition> Members { get; } = [];
}

/// <param name="Type">The member's type, or that of a list's elements.</param>
public sealed record MemberDefinition(SourcePlace Place, string Name, string Type, MemberShape Shape)
{
    public bool IsEnum => Type is not ("int" or "uint" or "float" or "bool" or "string");
}

public enum MemberShape
{
    Single,
    List,

    /// <summary>A list that is null until its first element is read.</summary>
    OptionalList,
}
