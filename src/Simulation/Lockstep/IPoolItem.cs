namespace Hexbond.Simulation.Lockstep;

/// <summary>An object that comes and goes often and is used again.</summary>
public interface IPoolItem
{
    /// <summary>Forgets the life that has ended. The pool calls it when the object is given back.</summary>
    void Clear();
}
