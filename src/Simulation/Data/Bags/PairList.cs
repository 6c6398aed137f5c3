namespace Hexbond.Simulation.Data.Bags;

/// <summary>A bag's values of one type: the stored list, and a dictionary that is built at first use.</summary>
/// <param name="missingValue">What reading a missing key adds.</param>
internal sealed class PairList<TPair, TValue>(TValue missingValue) where TPair : PropertyPair<TValue>, new()
{
    private Dictionary<string, TValue>? _lookup;

    public List<TPair> Pairs { get; private set; } = [];

    public Dictionary<string, TValue> Lookup => _lookup ??= BuildLookup();

    public TValue GetOrAdd(string key)
    {
        if (Lookup.TryGetValue(key, out var value))
            return value;
        Set(key, missingValue);
        return missingValue;
    }

    public void Set(string key, TValue value)
    {
        if (Lookup.TryAdd(key, value))
        {
            Pairs.Add(new TPair { Key = key, Value = value });
            return;
        }

        Lookup[key] = value;
        foreach (var pair in Pairs)
        {
            if (pair.Key != key)
                continue;
            pair.Value = value;
            return;
        }
    }

    public void Adopt(List<TPair> pairs)
    {
        ArgumentNullException.ThrowIfNull(pairs);
        (Pairs, _lookup) = (pairs, null);
    }

    public void Clear()
    {
        Pairs.Clear();
        _lookup = null;
    }

    private Dictionary<string, TValue> BuildLookup()
    {
        Dictionary<string, TValue> lookup = [];
        foreach (var pair in Pairs)
            lookup[pair.Key ?? throw new ArgumentException("A pair of the property bag has no key.")] = pair.Value;
        return lookup;
    }
}
