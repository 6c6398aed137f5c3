using System.Collections;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Behaviour.Blackboards;

/// <summary>Takes a variable that holds a list of any type. One that needs no declaration holds entities.</summary>
public sealed class ListParameter : AnyParameter
{
    private static readonly IList Empty = Array.Empty<object>();

    public IList Value => BoxedValue as IList ?? Empty;

    internal override Type ValueType => typeof(IList);

    internal override Variable CreateVariable(string name) => new Variable<List<BaseEntity>>(name, []);

    private protected override bool TryBind(Variable variable) =>
        variable.ValueType.IsAssignableTo(typeof(IList)) && base.TryBind(variable);
}

/// <summary>Takes the variable that gets the items of a list, one at a time.</summary>
public sealed class ListItemParameter(ListParameter list) : AnyParameter
{
    /// <summary>A variable that was bound before the list was known may be of another type.</summary>
    public bool FitsList => Variable is null || Fits(Variable);

    private Type? ItemType => list.Variable?.ValueType.GenericTypeArguments[0];

    internal override Variable CreateVariable(string name) =>
        Variable.Create(name, ItemType ?? typeof(BaseEntity));

    private protected override bool TryBind(Variable variable) => Fits(variable) && base.TryBind(variable);

    private bool Fits(Variable variable) => ItemType?.IsAssignableTo(variable.ValueType) ?? true;
}
