namespace Hexbond.Simulation.Lockstep.Entities;

/// <summary>Values that the components of one entity share by name. Each name keeps one type.</summary>
public sealed class ComponentData
{
    private readonly Dictionary<string, object?> _data = [];

    public ComponentData()
    {
    }

    public ComponentData(ComponentData data) => PutAll(data);

    public IDictionary<string, object?> Data => _data;

    public void PutAll(ComponentData data)
    {
        foreach (var (key, value) in data._data)
            _data[key] = value;
    }

    /// <summary>The class of the stored value; null for a name that is absent or holds null.</summary>
    public Type? GetKeyType(string key) => _data.GetValueOrDefault(key)?.GetType();

    public void Put<T>(string key, T value) => _data[key] = value;

    public T? Get<T>(string key) => Get<T?>(key, default);

    public T Get<T>(string key, T defaultValue) => _data.TryGetValue(key, out var value) ? (T)value! : defaultValue;

    public bool ContainsKey(string key) => _data.ContainsKey(key);

    public bool Remove(string key) => _data.Remove(key);

    public void Clear() => _data.Clear();
}
