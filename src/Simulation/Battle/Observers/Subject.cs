using System.Globalization;

namespace Hexbond.Simulation.Battle.Observers;

/// <summary>One kind of battle event, to which observers attach.</summary>
public interface ISubject
{
    void Attach(IObserver observer);

    void RemoveObserver(IObserver observer);

    void Notify(params object[] parameters);

    void SetParams(params object[] parameters);

    void Clear();
}

/// <summary>Calls its observers at once, each once, in the order in which they came.</summary>
public abstract class Subject : ISubject
{
    private readonly List<IObserver> _observers = [];

    public void Attach(IObserver observer)
    {
        if (!_observers.Contains(observer))
            _observers.Add(observer);
    }

    public void RemoveObserver(IObserver observer) => _observers.Remove(observer);

    public void Notify(params object[] parameters)
    {
        // A copy, since an observer may leave when it is called.
        foreach (var observer in _observers.ToArray())
            observer.Update(parameters);
    }

    public abstract void SetParams(params object[] parameters);

    /// <summary>Clears the observers, which stay attached.</summary>
    public void Clear() => _observers.ForEach(observer => observer.Clear());
}

/// <summary>A bullet was made: the parameters go straight on to the observers.</summary>
public sealed class CreateBulletSubject : Subject
{
    public override void SetParams(params object[] parameters) => Notify(parameters);
}

/// <summary>A monster has stopped attacking. It keeps the two ids, and tells nobody by itself.</summary>
public sealed class MonsterRemoveAttackSubject : Subject
{
    public int MonsterId { get; private set; }

    public int AttackedEntity { get; private set; }

    public override void SetParams(params object[] parameters)
    {
        MonsterId = Convert.ToInt32(parameters[0], CultureInfo.InvariantCulture);
        AttackedEntity = Convert.ToInt32(parameters[1], CultureInfo.InvariantCulture);
    }
}
