using Hexbond.Simulation.Dormant.Physics.Containers;
using Hexbond.Simulation.Dormant.Physics.Primitives;

namespace Hexbond.Simulation.Dormant.Physics.BroadPhase;

/// <summary>One cell of the broad phase. Both of its lists have the shape that came last in front.</summary>
public sealed class Grid(Grid? parentGrid, ClassObjectPool<LinkedNode<CollisionPrimitive>> nodePool)
{
    private LinkedNode<CollisionPrimitive>? _headPrimitive;
    private LinkedNode<CollisionPrimitive>? _headStaticPrimitive;

    /// <summary>The cell of the next coarser level that holds this one.</summary>
    public Grid? ParentGrid => parentGrid;

    /// <summary>The moving shapes, as placed in the last step.</summary>
    public LinkedNode<CollisionPrimitive>? HeadPrimitive => _headPrimitive;

    public LinkedNode<CollisionPrimitive>? HeadStaticPrimitive => _headStaticPrimitive;

    public bool HasContact => _headPrimitive is not null;

    public void AddPrimitive(CollisionPrimitive primitive) => Push(ref _headPrimitive, primitive);

    public void AddStaticPrimitive(CollisionPrimitive primitive) => Push(ref _headStaticPrimitive, primitive);

    public void RemovePrimitive(CollisionPrimitive primitive) => Remove(ref _headPrimitive, primitive);

    public void RemoveStaticPrimitive(CollisionPrimitive primitive) => Remove(ref _headStaticPrimitive, primitive);

    /// <summary>Drops the moving shapes; the static ones stay.</summary>
    public void Clear()
    {
        while (_headPrimitive is not null)
            _headPrimitive = ClearNode(_headPrimitive);
    }

    private void Push(ref LinkedNode<CollisionPrimitive>? head, CollisionPrimitive primitive)
    {
        var node = nodePool.Spawn();
        node.Item = primitive;
        node.Next = head;
        head = node;
    }

    private void Remove(ref LinkedNode<CollisionPrimitive>? head, CollisionPrimitive primitive)
    {
        LinkedNode<CollisionPrimitive>? previous = null;
        var node = head;
        while (node is not null && node.Item != primitive)
            (previous, node) = (node, node.Next);
        if (node is null)
            return;
        if (previous is null)
            head = ClearNode(node);
        else
            previous.Next = ClearNode(node);
    }

    /// <summary>Gives the node back to the pool, and returns the one that followed it.</summary>
    private LinkedNode<CollisionPrimitive>? ClearNode(LinkedNode<CollisionPrimitive> node)
    {
        var next = node.Next;
        node.Item = null!;
        node.Next = null;
        nodePool.Recycle(node);
        return next;
    }
}
