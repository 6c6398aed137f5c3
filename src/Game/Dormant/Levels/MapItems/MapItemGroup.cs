using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Dormant.Levels.MapItems;

/// <summary>The map items of a level.</summary>
public sealed class MapItemGroup : Component
{
    public List<MapItem> MapItems { get; set; } = [];

    /// <summary>Adds the active items below this object.</summary>
    public void OnInit() => MapItems = [.. MapItems.Union(Owner.GetAllInChildren<MapItem>())];

    /// <summary>The start of the world, at which the items are initialised.</summary>
    public new void OnStart() => MapItems.ForEach(item => item.OnInit());

    public IReadOnlyList<MapItem> GetAllMapItems() => MapItems;
}
