namespace Hexbond.Simulation.Data;

/// <summary>What a battle loads ahead. The names are those of the JSON file.</summary>
public sealed class PreloadConfig
{
    /// <summary>Per hero id, the effects.</summary>
    public Dictionary<int, List<int>> collectEffectIdDic { get; set; } = [];

    /// <summary>Per hero id, the behaviour trees.</summary>
    public Dictionary<int, List<int>> collectBehaviourTreeIdDic { get; set; } = [];

    /// <summary>Per behaviour tree, the ids of its child trees as text.</summary>
    public Dictionary<int, List<string>> collectChildTreeDic { get; set; } = [];
}
