namespace Hexbond.Simulation.Lockstep;

/// <summary>The 1229 primes below 10000, which weigh the terms of the state hash.</summary>
public static class PrimerLUT
{
    private const int Limit = 10000;

    private static readonly int[] Primers = [.. Sieve()];

    /// <summary>Every index leads to a prime: the table repeats in both directions.</summary>
    public static int GetPrimer(int idx)
    {
        var place = idx % Primers.Length;
        return Primers[place < 0 ? place + Primers.Length : place];
    }

    private static IEnumerable<int> Sieve()
    {
        var composite = new bool[Limit];
        for (var number = 2; number < Limit; number++)
        {
            if (composite[number])
                continue;
            yield return number;
            for (var multiple = number * number; multiple < Limit; multiple += number)
                composite[multiple] = true;
        }
    }
}
