namespace Hexbond.Simulation.Dormant.Physics.Containers;

/// <summary>A set that gives its items back in the order in which they first came.</summary>
public sealed class DMapList<T> where T : class
{
    private readonly DoubleLinedList<T> _list = new();
    private readonly Dictionary<T, DoubleLinkedListNode<T>> _nodes = [];

    public void Insert(T item)
    {
        if (!_nodes.ContainsKey(item))
            _nodes.Add(item, _list.AddToHeader(item));
    }

    /// <summary>Takes the oldest item out.</summary>
    public T? Pop()
    {
        var oldest = Back();
        if (oldest is not null)
            Remove(oldest);
        return oldest;
    }

    public void Remove(T item)
    {
        if (_nodes.Remove(item, out var node))
            _list.RemoveNode(node);
    }

    /// <summary>The oldest item.</summary>
    public T? Back() => _list.Tail?.Item;

    public int Size() => _nodes.Count;

    public bool Find(T item) => _nodes.ContainsKey(item);

    /// <summary>Makes the item the newest, if it is there.</summary>
    public bool Reflesh(T item)
    {
        if (!_nodes.TryGetValue(item, out var node))
            return false;
        _list.MoveToHead(node);
        return true;
    }

    public void Clear()
    {
        while (Size() > 0)
            Pop();
    }
}
