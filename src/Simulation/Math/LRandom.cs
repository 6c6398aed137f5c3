using System.Diagnostics.CodeAnalysis;

namespace Hexbond.Simulation.Math;

/// <summary>
/// The Mersenne Twister MT19937 with ranges on top. The same seed and the same order of draws give the same
/// values on every machine. A world holds its own generators.
/// </summary>
public sealed partial class LRandom
{
    private const int N = 624;
    private const int M = 397;
    private const uint MATRIX_A = 0x9908B0DF;
    private const uint UPPER_MASK = 0x80000000;
    private const uint LOWER_MASK = 0x7FFFFFFF;
    private const int MAX_RAND_INT = 0x7FFFFFFF;

    private readonly uint[] _state = new uint[N];
    private int _next;

    /// <summary>Seeds from the clock: never where machines have to agree.</summary>
    [SuppressMessage("ApiDesign", "RS0030", Justification = "The one seed that may differ from machine to machine.")]
    public LRandom() => Initialize();

    public LRandom(int seed) => Initialize(seed);

    public LRandom(int[] init) => Initialize(init);

    public static LRandom New(int seed) => new(seed);

    [SuppressMessage("ApiDesign", "RS0030", Justification = "The one seed that may differ from machine to machine.")]
    public void Initialize() => Initialize(DateTime.Now.Millisecond);

    public void Initialize(int seed)
    {
        _state[0] = (uint)seed;
        for (uint i = 1; i < N; i++)
            _state[i] = 1812433253 * Folded(i - 1) + i;
        _next = N;
    }

    public void Initialize(int[] init)
    {
        Initialize(19650218);
        uint i = 1;
        for (int left = int.Max(N, init.Length), j = 0; left > 0; left--, j = (j + 1) % init.Length)
        {
            _state[i] = (_state[i] ^ Folded(i - 1) * 1664525) + (uint)init[j] + (uint)j;
            i = Following(i);
        }

        for (var left = N - 1; left > 0; left--)
        {
            _state[i] = (_state[i] ^ Folded(i - 1) * 1566083941) - i;
            i = Following(i);
        }

        _state[0] = 0x80000000;
    }

    /// <summary>The next 32 bits.</summary>
    public uint genrand_int32()
    {
        if (_next == N)
            Regenerate();

        var bits = _state[_next++];
        bits ^= bits >> 11;
        bits ^= bits << 7 & 0x9D2C5680;
        bits ^= bits << 15 & 0xEFC60000;
        return bits ^ bits >> 18;
    }

    private void Regenerate()
    {
        for (var i = 0; i < N; i++)
        {
            var bits = _state[i] & UPPER_MASK | _state[(i + 1) % N] & LOWER_MASK;
            _state[i] = _state[(i + M) % N] ^ bits >> 1 ^ ((bits & 1) == 0 ? 0 : MATRIX_A);
        }

        _next = 0;
    }

    private uint Folded(uint i) => _state[i] ^ _state[i] >> 30;

    // The first word takes over the last one when the walk starts again.
    private uint Following(uint i)
    {
        if (i < N - 1)
            return i + 1;
        _state[0] = _state[N - 1];
        return 1;
    }
}
