namespace Hexbond.Tests;

/// <summary>Spoils honest bytes, the same way for the same seed.</summary>
internal sealed class Damager(int seed)
{
    private readonly Random _random = new(seed);

    /// <summary>
    /// Changes, cuts or adds a few bytes. One time in four it leaves them alone, so that what follows counts.
    /// </summary>
    public byte[] Damage(byte[] bytes)
    {
        var damaged = bytes.ToList();
        for (var count = _random.Next(4); count > 0 && damaged.Count > 0; count--)
        {
            var place = _random.Next(damaged.Count);
            switch (_random.Next(4))
            {
                case 0:
                    damaged[place] = (byte)_random.Next(256);
                    break;
                case 1:
                    damaged[place] ^= (byte)(1 << _random.Next(8));
                    break;
                case 2:
                    damaged.RemoveRange(place, _random.Next(damaged.Count - place));
                    break;
                default:
                    damaged.InsertRange(place, Random(_random.Next(20)));
                    break;
            }
        }

        return [.. damaged];
    }

    public byte[] Random(int length)
    {
        var bytes = new byte[length];
        _random.NextBytes(bytes);
        return bytes;
    }
}
