namespace Hexbond.Simulation.Battle.Behaviour.Blackboards;

/// <summary>Takes a value or a variable of any type.</summary>
public sealed class AnyParameter : BoundParameter
{
    private object? _value;

    public Variable? Variable { get; private set; }

    public override object? BoxedValue
    {
        get => Variable is null ? _value : Variable.BoxedValue;
        set
        {
            if (Variable is null)
                _value = value;
            else
                Variable.BoxedValue = value;
        }
    }

    internal override Type ValueType => typeof(object);

    internal override bool Bind(Variable variable)
    {
        Variable = variable;
        return true;
    }

    internal override Variable CreateVariable(string name) => new Variable<object?>(name, _value);
}
