using System.Collections;

namespace Quorin;

/// <summary>A linked list that also indexes its nodes by value, so that finding a value is fast however long the list is.</summary>
public class IndexedLinkedList<T> : IEnumerable<T> where T : notnull
{
    readonly PooledLinkedList<T> ll = new();

    // The nodes of each value, in the order in which they were added, which need not be their order in the list.
    readonly Dictionary<T, List<LinkedListNode<T>>> valueToNodes = [];

    public IndexedLinkedList() { }

    public IndexedLinkedList(IEnumerable<T> sequence)
    {
        foreach (var value in sequence)
            AddLast(value);
    }

    public int Count => ll.Count;

    public int Capacity { get => ll.Capacity; set => ll.Capacity = value; }

    public LinkedListNode<T>? First => ll.First;

    public LinkedListNode<T>? Last => ll.Last;

    public T FirstValue => ll.FirstValue;

    public T LastValue => ll.LastValue;

    public LinkedListNode<T> AddFirst(T value) => AddIndex(ll.AddFirst(value));

    public LinkedListNode<T> AddLast(T value) => AddIndex(ll.AddLast(value));

    public LinkedListNode<T> AddAfter(LinkedListNode<T> node, T value) => AddIndex(ll.AddAfter(node, value));

    public LinkedListNode<T> AddBefore(LinkedListNode<T> node, T value) => AddIndex(ll.AddBefore(node, value));

    public void AddFirst(LinkedListNode<T> node)
    {
        ll.AddFirst(node);
        AddIndex(node);
    }

    public void AddLast(LinkedListNode<T> node)
    {
        ll.AddLast(node);
        AddIndex(node);
    }

    public void AddAfter(LinkedListNode<T> node, LinkedListNode<T> newNode)
    {
        ll.AddAfter(node, newNode);
        AddIndex(newNode);
    }

    public void AddBefore(LinkedListNode<T> node, LinkedListNode<T> newNode)
    {
        ll.AddBefore(node, newNode);
        AddIndex(newNode);
    }

    /// <summary>The node with this value that is nearest to the front, or null. Slow: searches the list.</summary>
    public LinkedListNode<T>? FindFirst(T value) => ll.Find(value);

    /// <summary>The node with this value that is nearest to the end, or null. Slow: searches the list.</summary>
    public LinkedListNode<T>? FindLast(T value) => ll.FindLast(value);

    /// <summary>The node with this value that was added earliest, or null. Fast: uses the index.</summary>
    public LinkedListNode<T>? Find(T value) => valueToNodes.GetOrDefault(value)?[0];

    public bool Contains(T value) => valueToNodes.ContainsKey(value);

    public bool Remove(T value)
    {
        if (Find(value) is not { } node)
            return false;
        Remove(node);
        return true;
    }

    public void Remove(LinkedListNode<T> node)
    {
        var value = node.Value;
        ll.Remove(node);
        var nodes = valueToNodes[value];
        nodes.Remove(node);
        if (nodes.Count == 0)
            valueToNodes.Remove(value);
    }

    public void RemoveFirst() => Remove(First ?? throw new InvalidOperationException("The list is empty"));

    public void RemoveLast() => Remove(Last ?? throw new InvalidOperationException("The list is empty"));

    public void Clear()
    {
        ll.Clear();
        valueToNodes.Clear();
    }

    public LinkedList<T>.Enumerator GetEnumerator() => ll.GetEnumerator();

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    LinkedListNode<T> AddIndex(LinkedListNode<T> node)
    {
        valueToNodes.GetOrNew(node.Value).Add(node);
        return node;
    }
}
