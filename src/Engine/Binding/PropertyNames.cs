using System.Linq.Expressions;

namespace Hexbond.Engine.Binding;

/// <summary>Finds the properties of its parameter that an expression reads.</summary>
internal sealed class PropertyNames : ExpressionVisitor
{
    private readonly HashSet<string> _names = [];

    private PropertyNames()
    {
    }

    public static HashSet<string> In(Expression expression)
    {
        PropertyNames finder = new();
        finder.Visit(expression);
        return finder._names;
    }

    protected override Expression VisitMember(MemberExpression node)
    {
        if (node.Expression is ParameterExpression)
            _names.Add(node.Member.Name);
        return base.VisitMember(node);
    }
}
