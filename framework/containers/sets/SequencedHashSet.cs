/*
 * Pairs a linked list, which keeps the order, with a dictionary from each value to its list node.
 * The dictionary answers lookups and lets a removal reach its node without searching the list.
 * Both must change together, or lookups and enumeration would disagree.
 */
using System.Collections;

namespace Quorin;

/// <summary>A set that is enumerated in the order in which its values were added.</summary>
public class SequencedHashSet<T> : ICollection<T> where T : notnull
{
    readonly Dictionary<T, LinkedListNode<T>> valueToNode = [];
    readonly PooledLinkedList<T> list = new();

    public SequencedHashSet() { }

    public SequencedHashSet(IEnumerable<T> collection)
    {
        foreach (var value in collection)
            Add(value);
    }

    public int Count => list.Count;

    public int Capacity => list.Capacity;

    public bool IsReadOnly => false;

    /// <summary>
    /// Callers must not assign the node's Value: the dictionary would still hold the old one as its
    /// key.
    /// </summary>
    public LinkedListNode<T>? First => list.First;

    public LinkedListNode<T>? Last => list.Last;

    public T FirstValue => list.FirstValue;

    public T LastValue => list.LastValue;

    public T? FirstValueOrDefault => Count == 0 ? default : FirstValue;

    public T? LastValueOrDefault => Count == 0 ? default : LastValue;

    public bool Add(T value)
    {
        // This check must come first, because AddLast runs before the dictionary could reject a
        // duplicate. A repeated value keeps its place: 1, 2, 1 enumerates as 1, 2.
        if (valueToNode.ContainsKey(value))
            return false;
        valueToNode.Add(value, list.AddLast(value));
        return true;
    }

    public bool Remove(T value)
    {
        if (!valueToNode.Remove(value, out var node))
            return false;
        list.Remove(node);
        return true;
    }

    public bool Contains(T value) => valueToNode.ContainsKey(value);

    public void Clear()
    {
        list.Clear();
        valueToNode.Clear();
    }

    public void CopyTo(T[] array, int arrayIndex) => list.CopyTo(array, arrayIndex);

    public LinkedList<T>.Enumerator GetEnumerator() => list.GetEnumerator();

    void ICollection<T>.Add(T value) => Add(value);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
