namespace Hexbond.Simulation.Data;

/// <summary>How a table is stored: tab-separated text, or packed rows.</summary>
public enum LoadType
{
    Text = 0,
    Bytes = 1,
}
