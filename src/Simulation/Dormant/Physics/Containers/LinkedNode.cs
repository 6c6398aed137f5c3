namespace Hexbond.Simulation.Dormant.Physics.Containers;

/// <summary>A link of a singly linked list.</summary>
public sealed class LinkedNode<T> where T : class
{
    /// <summary>Set for as long as the node is in a list.</summary>
    public T Item { get; set; } = null!;

    public LinkedNode<T>? Next { get; set; }
}
