namespace Hexbond.TablePacker;

/// <summary>What is wrong with a source, and where: line and cell count from 1.</summary>
public sealed record TableFault(int Line, int Cell, string Message);
