namespace Hexbond.Simulation.Lockstep.Entities;

/// <summary>An entity that acts once more at the end of a logic step, when everybody has moved.</summary>
public interface ILateFixedUpdate
{
    void OnLateFixedUpdate();
}
