namespace Hexbond.Engine.Binding;

/// <summary>Turns a view model's value into what a control shows, and back.</summary>
public interface IConverter
{
    object? Convert(object? value);
    object? ConvertBack(object? value);
}

/// <summary>Converters that several windows share, by name.</summary>
public sealed class ConverterRegistry
{
    private readonly Dictionary<string, IConverter> _converters = [];

    public void Register(string name, IConverter converter) => _converters[name] = converter;

    public IConverter? Find(string name) => _converters.GetValueOrDefault(name);
}
