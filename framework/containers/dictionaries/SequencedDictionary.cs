/*
 * Holds the pairs in a linked list in the order of adding, next to a dictionary that leads from
 * each key to its list node. Lookups go through the dictionary, while pair enumeration, copying
 * and the values read the list. Both must hold the same entries, so Add, Remove and Clear change
 * the two together. Replacing a value touches only the node.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Quorin;

/// <summary>A dictionary that is enumerated in the order in which its keys were added.</summary>
public partial class SequencedDictionary<TKey, TValue> : IDictionary<TKey, TValue>, IDictionary where TKey : notnull
{
    readonly Dictionary<TKey, LinkedListNode<KeyValuePair<TKey, TValue>>> keyToNode = [];
    readonly PooledLinkedList<KeyValuePair<TKey, TValue>> ll = new();

    public int Count => ll.Count;

    public int Capacity => ll.Capacity;

    public bool IsReadOnly => false;
    public IEqualityComparer<TKey> Comparer => keyToNode.Comparer;

    /// <summary>
    /// Hands out the live node. A caller that assigns its Value must keep the key, because
    /// keyToNode is not updated.
    /// </summary>
    public LinkedListNode<KeyValuePair<TKey, TValue>>? First => ll.First;

    public LinkedListNode<KeyValuePair<TKey, TValue>>? Last => ll.Last;

    public KeyValuePair<TKey, TValue> FirstPair => ll.FirstValue;

    public KeyValuePair<TKey, TValue> LastPair => ll.LastValue;

    public TKey FirstKey => FirstPair.Key;

    public TKey LastKey => LastPair.Key;

    public TValue FirstValue => FirstPair.Value;

    public TValue LastValue => LastPair.Value;

    public ICollection<TKey> Keys => keyToNode.Keys;

    public ICollection<TValue> Values => new ValueCollection(this);

    /// <summary>Gets or replaces the value of an existing key, which keeps its place. New keys need <see cref="Add"/>.</summary>
    public TValue this[TKey key]
    {
        // The first Value is the node's pair, the second the pair's value. A missing key throws
        // KeyNotFoundException.
        get => keyToNode[key].Value.Value;
        // Writes into the node and leaves the list's structure alone, so values may be replaced
        // during an enumeration.
        set => keyToNode[key].Value = new(key, value);
    }

    public void Add(TKey key, TValue value)
    {
        // Must come before AddLast, which as an argument runs before keyToNode.Add: if only that
        // call refused the duplicate, a node that no key leads to would already be in the list.
        if (keyToNode.ContainsKey(key))
            throw new ArgumentException("key already exists");
        keyToNode.Add(key, ll.AddLast(new KeyValuePair<TKey, TValue>(key, value)));
    }

    public bool ContainsKey(TKey key) => keyToNode.ContainsKey(key);

    public bool ContainsValue(TValue value) => Values.Contains(value);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        var isFound = keyToNode.TryGetValue(key, out var node);
        value = isFound ? node!.Value.Value : default;
        return isFound;
    }

    public bool Remove(TKey key)
    {
        if (!keyToNode.Remove(key, out var node))
            return false;
        // The map gave the node itself, so the list needs no search for the pair.
        ll.Remove(node);
        return true;
    }

    public void Clear()
    {
        keyToNode.Clear();
        ll.Clear();
    }

    public void CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex) => ll.CopyTo(array, arrayIndex);

    public LinkedList<KeyValuePair<TKey, TValue>>.Enumerator GetEnumerator() => ll.GetEnumerator();

    void ICollection<KeyValuePair<TKey, TValue>>.Add(KeyValuePair<TKey, TValue> pair) => Add(pair.Key, pair.Value);

    bool ICollection<KeyValuePair<TKey, TValue>>.Contains(KeyValuePair<TKey, TValue> pair) => Holds(pair);

    bool ICollection<KeyValuePair<TKey, TValue>>.Remove(KeyValuePair<TKey, TValue> pair) => Holds(pair) && Remove(pair.Key);

    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// Compares key and value: with (a, 1) stored, (a, 2) is not held, and removing that pair
    /// leaves the entry in place.
    /// </summary>
    bool Holds(KeyValuePair<TKey, TValue> pair) =>
        TryGetValue(pair.Key, out var value) && EqualityComparer<TValue>.Default.Equals(value, pair.Value);

    /// <summary>
    /// A live view: the values come from the nodes in list order, and nothing is copied.
    /// </summary>
    sealed class ValueCollection(SequencedDictionary<TKey, TValue> dictionary) : CollectionView<TValue>, ICollection
    {
        public override int Count => dictionary.Count;

        object ICollection.SyncRoot => ((ICollection)dictionary).SyncRoot;

        protected override IEnumerator<TValue> Enumerate() => new Enumerator(((IEnumerable<KeyValuePair<TKey, TValue>>)dictionary).GetEnumerator());

        sealed class Enumerator(IEnumerator<KeyValuePair<TKey, TValue>> pairs) : IEnumerator<TValue>
        {
            public TValue Current => pairs.Current.Value;

            object? IEnumerator.Current => Current;

            public bool MoveNext() => pairs.MoveNext();

            public void Reset() => pairs.Reset();

            public void Dispose() => pairs.Dispose();
        }
    }
}
