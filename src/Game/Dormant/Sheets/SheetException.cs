namespace Hexbond.Game.Dormant.Sheets;

/// <summary>A sheet is missing or damaged.</summary>
/// <param name="row">The row at fault, counted from 1, if there is one.</param>
public sealed class SheetException(string sheet, int? row, string reason, Exception? inner = null)
    : Exception($"The sheet {sheet} can't be loaded{(row is null ? "" : $", row {row}")}: {reason}", inner);
