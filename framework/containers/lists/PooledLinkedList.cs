/*
 * Wraps a LinkedList<T> together with a stock of spare nodes. Adding a value takes a node from
 * Spawn, which creates one only when the stock is empty. Remove, RemoveFirst and RemoveLast end in
 * the overload that takes a node, which unlinks it, wipes its value and puts it in pool. Clear and
 * the overloads that add a caller's node go straight to ll and leave pool as it is.
 */
using System.Collections;

namespace Quorin;

/// <summary>
/// A linked list that reuses removed nodes, so that adding and removing allocates nothing. Don't keep a node after its removal: it will
/// hold another value.
/// </summary>
public class PooledLinkedList<T> : ICollection<T>, ICollection
{
    readonly LinkedList<T> ll = new();
    readonly List<LinkedListNode<T>> pool = [];

    public PooledLinkedList() { }

    public PooledLinkedList(IEnumerable<T> sequence)
    {
        foreach (var value in sequence)
            AddLast(value);
    }

    public int Count => ll.Count;

    /// <summary>The number of nodes in the list and in reserve. Setting it creates or drops reserve nodes.</summary>
    public int Capacity
    {
        get => ll.Count + pool.Count;
        set
        {
            if (value < ll.Count)
                throw new ArgumentException("Capacity should be greater or equal than Count.");
            // With 3 values in the list, a capacity of 5 leaves 2 spare nodes and a capacity of 3
            // leaves none.
            var spare = value - ll.Count;
            while (pool.Count < spare)
                pool.Add(new(default!));
            pool.Crop(spare);
        }
    }

    public LinkedListNode<T>? First => ll.First;

    public LinkedListNode<T>? Last => ll.Last;

    /// <summary>
    /// Needs a non-empty list: on an empty one First is null and this throws
    /// NullReferenceException.
    /// </summary>
    public T FirstValue => ll.First!.Value;

    public T LastValue => ll.Last!.Value;

    bool ICollection<T>.IsReadOnly => false;

    bool ICollection.IsSynchronized => false;

    object ICollection.SyncRoot => ((ICollection)ll).SyncRoot;

    public LinkedListNode<T> AddFirst(T value)
    {
        var node = Spawn(value);
        ll.AddFirst(node);
        return node;
    }

    public LinkedListNode<T> AddLast(T value)
    {
        var node = Spawn(value);
        ll.AddLast(node);
        return node;
    }

    public LinkedListNode<T> AddAfter(LinkedListNode<T> node, T value)
    {
        var added = Spawn(value);
        ll.AddAfter(node, added);
        return added;
    }

    public LinkedListNode<T> AddBefore(LinkedListNode<T> node, T value)
    {
        var added = Spawn(value);
        ll.AddBefore(node, added);
        return added;
    }

    /// <summary>
    /// Links the caller's node without Spawn; it joins the reserve once it is removed. Don't pass a
    /// node that this list has removed: it waits in pool, and Spawn could pick it while it is still
    /// linked.
    /// </summary>
    public void AddFirst(LinkedListNode<T> node) => ll.AddFirst(node);

    public void AddLast(LinkedListNode<T> node) => ll.AddLast(node);

    public void AddAfter(LinkedListNode<T> node, LinkedListNode<T> newNode) => ll.AddAfter(node, newNode);

    public void AddBefore(LinkedListNode<T> node, LinkedListNode<T> newNode) => ll.AddBefore(node, newNode);

    public LinkedListNode<T>? Find(T value) => ll.Find(value);

    public LinkedListNode<T>? FindLast(T value) => ll.FindLast(value);

    public bool Contains(T value) => ll.Contains(value);

    public bool Remove(T value)
    {
        var node = ll.Find(value);
        if (node == null)
            return false;
        Remove(node);
        return true;
    }

    public void Remove(LinkedListNode<T> node)
    {
        // LinkedList<T> throws here for a node that isn't in this list, so such a node doesn't get
        // into pool.
        ll.Remove(node);
        // A spare node would otherwise keep the removed object alive for as long as it waits in
        // pool.
        node.Value = default!;
        pool.Add(node);
    }

    public void RemoveFirst() => Remove(ll.First ?? throw new InvalidOperationException("The list is empty"));

    public void RemoveLast() => Remove(ll.Last ?? throw new InvalidOperationException("The list is empty"));

    /// <summary>Empties the list. Its nodes are dropped, not kept in reserve.</summary>
    public void Clear() => ll.Clear();

    public void CopyTo(T[] array, int arrayIndex) => ll.CopyTo(array, arrayIndex);

    /// <summary>
    /// Returns a struct, so foreach over this type allocates no enumerator. Adding or removing
    /// during the loop makes its next step throw.
    /// </summary>
    public LinkedList<T>.Enumerator GetEnumerator() => ll.GetEnumerator();

    void ICollection<T>.Add(T value) => AddLast(value);

    void ICollection.CopyTo(Array array, int index) => ((ICollection)ll).CopyTo(array, index);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    LinkedListNode<T> Spawn(T value)
    {
        if (pool.Count == 0)
            return new(value);
        var node = pool.RemoveLast();
        node.Value = value;
        return node;
    }
}
