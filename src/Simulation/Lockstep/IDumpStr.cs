using System.Text;

namespace Hexbond.Simulation.Lockstep;

/// <summary>Writes its state down for people who look for the place where two clients drifted apart.</summary>
public interface IDumpStr
{
    void DumpStr(StringBuilder sb, string prefix);
}
