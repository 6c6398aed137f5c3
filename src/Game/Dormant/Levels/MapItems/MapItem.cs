using Hexbond.Engine.Scenes;
using Hexbond.Game.Dormant.Levels.Triggers;
using Hexbond.Simulation.Battle.Behaviour;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Game.Dormant.Levels.MapItems;

/// <summary>A thing on the map that heroes can use. It tells of its life on the game's map-data messenger.</summary>
public class MapItem : BaseCollisionTrigger
{
    /// <summary>The name of the child that <see cref="ShowInteractive"/> makes.</summary>
    public const string PreviewName = "ModelTest";

    public bool IsActive { get; set; }

    public string Desc { get; set; } = "";

    public int MapItemId { get; set; }

    public string UniqueId { get; set; } = "";

    /// <summary>The template of its model.</summary>
    public SceneObject? MapItemPrefab { get; set; }

    public TriggerCamp TriggerCamp { get; set; }

    public TriggerShapeType ShapeType { get; set; }

    public bool ShowInteractiveUI { get; set; }

    public bool IsNpc { get; set; }

    public bool DestroyNearBullet { get; set; }

    public bool DestroyFarBullet { get; set; }

    public bool IsAsync { get; set; }

    public bool IsAutoCreateView { get; set; } = true;

    public List<BehaviourTreeMessage> MapItemMessages { get; set; } = [];

    public List<MapItemHeroPoint> MapItemHeroPoints { get; set; } = [];

    public bool InteractiveEnd { get; set; }

    /// <summary>Whether it can be used now.</summary>
    public bool InteractiveSwitch { get; private set; }

    public BaseEntity? RuntimeEntity { get; private set; }

    public virtual void OnInit()
    {
        InteractiveSwitch = true;
        Publish(MapItemEventType.Init);
    }

    /// <summary>The start of the item's work, not of this component.</summary>
    public new virtual void OnStart() => Publish(MapItemEventType.Start);

    public void OnInteractiveFinish() => Publish(MapItemEventType.Finish);

    public void OnInteractiveCancel() => InteractiveEnd = false;

    public void SwitchMapItemTrigger(bool isOn) => InteractiveSwitch = isOn;

    public void BindEntity(BaseEntity? entity) => RuntimeEntity = entity;

    public IReadOnlyList<MapItemHeroPoint> GetHeroTransferPoint() => MapItemHeroPoints;

    /// <summary>The state 0 hides the model of the item's entity; any other shows it.</summary>
    public void SwitchMapItemViewState(int state) => RuntimeEntity?.SwitchModelState(state != 0);

    /// <summary>Whether an entity may use the item. A plain item lets nobody.</summary>
    public virtual bool CheckConditions(BaseEntity entity) => false;

    /// <summary>A <see cref="MapItemTrigger"/> has fired. A plain item does not answer.</summary>
    public virtual void OnTriggerEnterSendMessage(string messageKey, string messageValue)
    {
    }

    public override void OnEntityEnter(BaseEntity? entity)
    {
    }

    public override void OnEntityExit(BaseEntity? entity)
    {
    }

    public override List<int>? GetAllTriggerCount() => null;

    /// <summary>Authoring: puts the model into the scene, once.</summary>
    public void ShowInteractive()
    {
        if (Owner.Find(PreviewName) is null)
            MapItemPrefab?.Instantiate(Owner).Name = PreviewName;
    }

    /// <summary>Authoring: takes that model away.</summary>
    public void RemoveInteractive() => Owner.Find(PreviewName)?.Destroy();

    public override string ToString() => $"{Owner.Name} ({GetType().Name})";

    private void Publish(MapItemEventType type) =>
        GameEntry.Game.MapDataMessenger.Publish(new MapItemMessager(this, type, this));
}

/// <summary>Says that a map item is ready, has started, or has been used.</summary>
public sealed record MapItemMessager(object Sender, MapItemEventType MessageType, MapItem MapItem);

/// <summary>Where a map item sends a hero.</summary>
public readonly record struct MapItemHeroPoint(Transform Point);

public enum MapItemEventType
{
    Init = 0,
    Start = 1,
    Finish = 2,
}

/// <summary>Who can set a map item off.</summary>
public enum TriggerCamp
{
    All = 0,
    Hero = 1,
    Monster = 2,
}

public enum TriggerShapeType
{
    Rect = 0,
    Circle = 1,
}
