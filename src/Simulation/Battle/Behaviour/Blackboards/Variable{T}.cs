using System.Collections;

namespace Hexbond.Simulation.Battle.Behaviour.Blackboards;

public sealed class Variable<T>(string name, T initialValue) : Variable(name)
{
    private T _initialValue = initialValue;

    public T Value
    {
        get;
        set
        {
            if (EqualityComparer<T>.Default.Equals(field, value))
                return;
            field = value;
            OnValueChanged();
        }
    } = initialValue;

    public override object? BoxedValue
    {
        get => Value;
        set
        {
            if (value is T typed)
                Value = typed;
            else if (value is null)
                Value = default!;
        }
    }

    internal override Type ValueType => typeof(T);

    internal override void SetInitialValue(object? value)
    {
        _initialValue = (T)value!;
        Value = _initialValue;
    }

    internal override void Refresh()
    {
        Value = _initialValue;
        if (!typeof(T).IsValueType)
            (Value as IList)?.Clear();
    }
}
