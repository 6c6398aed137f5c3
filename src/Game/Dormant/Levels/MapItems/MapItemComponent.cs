using Hexbond.Simulation.Logging;

namespace Hexbond.Game.Dormant.Levels.MapItems;

/// <summary>Joins an entity to the <see cref="MapItems.MapItem"/> that it was made with.</summary>
public sealed class MapItemComponent : Simulation.Lockstep.Entities.BaseComponent
{
    public MapItem? MapItem { get; private set; }

    public override void OnStart()
    {
        MapItem = Entity.CustomData as MapItem;
        Log($"this.mapItem : {MapItem}");
    }

    public void OnMapItemFinish()
    {
        Log("交互物交互完成...");
        MapItem?.OnInteractiveFinish();
    }

    public void OnMapItemOptionCancel()
    {
        Log("交互物交互取消...");
        MapItem?.OnInteractiveCancel();
    }

    public void SwitchMapItemTrigger(bool isOn)
    {
        Log("开关交互物触发器...");
        MapItem?.SwitchMapItemTrigger(isOn);
    }

    public override void Clear() => MapItem = null;

    private static void Log(string text) => SimulationLog.Listener?.Info(text);
}
