using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Observers;

/// <summary>Hears of one kind of battle event.</summary>
public interface IObserver
{
    void Update(params object[] parameters);

    void SetSubject(ISubject subject);

    void Clear();
}

/// <summary>An observer that remembers what it is attached to.</summary>
public abstract class Observer(ISubject? subject = null) : IObserver
{
    public ISubject? Subject { get; private set; } = subject;

    public abstract void Update(params object[] parameters);

    public void SetSubject(ISubject subject) => Subject = subject;

    public virtual void Clear() => Subject = null;
}

/// <summary>Holds the entity of a cutter's buff. The event changes nothing about it.</summary>
public sealed class CuttBuffObserver : Observer
{
    public BaseEntity? Entity { get; private set; }

    public void SetEntityProperty(BaseEntity entity) => Entity = entity;

    public override void Update(params object[] parameters)
    {
    }

    public override void Clear()
    {
        base.Clear();
        Entity = null;
    }
}
