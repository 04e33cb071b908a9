using System.Collections;

namespace Quorin;

/// <summary>
/// A queue that returns the pair with the smallest priority first. Pairs of equal priority come out in a fixed order, but not in the
/// order of adding; sleeping chores wake in that order.
/// </summary>
/// <remarks>.NET has a class of the same name: outside the framework write <c>Quorin.PriorityQueue</c>.</remarks>
public class PriorityQueue<TPriority, TValue> : ICollection<KeyValuePair<TPriority, TValue>>
{
    // A binary heap: the children of index i are at 2i + 1 and 2i + 2, and their priority is never smaller than their parent's.
    readonly List<KeyValuePair<TPriority, TValue>> heap;
    readonly IComparer<TPriority> comparer;

    public PriorityQueue() : this(0) { }

    public PriorityQueue(int capacity) : this(capacity, Comparer<TPriority>.Default) { }

    public PriorityQueue(IComparer<TPriority> comparer) : this(0, comparer) { }

    public PriorityQueue(int capacity, IComparer<TPriority> comparer)
    {
        ArgumentNullException.ThrowIfNull(comparer);
        heap = new(capacity);
        this.comparer = comparer;
    }

    public PriorityQueue(IEnumerable<KeyValuePair<TPriority, TValue>> pairs) : this(pairs, Comparer<TPriority>.Default) { }

    public PriorityQueue(IEnumerable<KeyValuePair<TPriority, TValue>> pairs, IComparer<TPriority> comparer)
    {
        ArgumentNullException.ThrowIfNull(pairs);
        ArgumentNullException.ThrowIfNull(comparer);
        heap = [.. pairs];
        this.comparer = comparer;
        for (var i = heap.Count / 2 - 1; i >= 0; i--)
            SiftDown(i);
    }

    public int Count => heap.Count;

    public bool IsEmpty => heap.Count == 0;

    public bool IsReadOnly => false;

    /// <summary>Creates a queue with the pairs of both; throws when their comparers differ.</summary>
    public static PriorityQueue<TPriority, TValue> MergeQueues(
        PriorityQueue<TPriority, TValue> queue1, PriorityQueue<TPriority, TValue> queue2)
    {
        ArgumentNullException.ThrowIfNull(queue1);
        ArgumentNullException.ThrowIfNull(queue2);
        if (queue1.comparer != queue2.comparer)
            throw new InvalidOperationException("Priority queues to be merged must have equal comparers");
        return MergeQueues(queue1, queue2, queue1.comparer);
    }

    public static PriorityQueue<TPriority, TValue> MergeQueues(
        PriorityQueue<TPriority, TValue> queue1, PriorityQueue<TPriority, TValue> queue2, IComparer<TPriority> comparer)
    {
        ArgumentNullException.ThrowIfNull(queue1);
        ArgumentNullException.ThrowIfNull(queue2);
        return new(queue1.heap.Concat(queue2.heap), comparer);
    }

    public void Enqueue(TPriority priority, TValue value)
    {
        heap.Add(new(priority, value));
        SiftUp(heap.Count - 1);
    }

    public KeyValuePair<TPriority, TValue> Dequeue()
    {
        var first = Peek();
        RemoveAt(0);
        return first;
    }

    public TValue DequeueValue() => Dequeue().Value;

    public KeyValuePair<TPriority, TValue> Peek() =>
        heap.Count > 0 ? heap[0] : throw new InvalidOperationException("Priority queue is empty");

    public TValue PeekValue() => Peek().Value;

    public void Add(KeyValuePair<TPriority, TValue> pair) => Enqueue(pair.Key, pair.Value);

    public void Clear() => heap.Clear();

    public bool Contains(KeyValuePair<TPriority, TValue> pair) => IndexOf(pair) >= 0;

    public void CopyTo(KeyValuePair<TPriority, TValue>[] array, int arrayIndex) => heap.CopyTo(array, arrayIndex);

    public bool Remove(KeyValuePair<TPriority, TValue> pair) => TryRemoveAt(IndexOf(pair));

    /// <summary>Removes one pair with this value, not always the one with the smallest priority; false when there is none.</summary>
    public bool Remove(TValue value)
    {
        for (var i = 0; i < heap.Count; i++)
        {
            if (EqualityComparer<TValue>.Default.Equals(heap[i].Value, value))
                return TryRemoveAt(i);
        }
        return false;
    }

    public bool Remove(Predicate<KeyValuePair<TPriority, TValue>> match) => TryRemoveAt(heap.FindIndex(match));

    /// <summary>Changes the priority of a stored pair, up or down; false when the pair is not in the queue.</summary>
    public bool Promote(TPriority previousPriority, TValue value, TPriority newPriority)
    {
        var index = IndexOf(new(previousPriority, value));
        if (index < 0)
            return false;
        heap[index] = new(newPriority, value);
        Restore(index);
        return true;
    }

    /// <summary>Enumerates the pairs in the order of the heap, not by priority.</summary>
    public List<KeyValuePair<TPriority, TValue>>.Enumerator GetEnumerator() => heap.GetEnumerator();

    IEnumerator<KeyValuePair<TPriority, TValue>> IEnumerable<KeyValuePair<TPriority, TValue>>.GetEnumerator() =>
        GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    int IndexOf(KeyValuePair<TPriority, TValue> pair)
    {
        for (var i = 0; i < heap.Count; i++)
        {
            if (EqualityComparer<TPriority>.Default.Equals(heap[i].Key, pair.Key) &&
                EqualityComparer<TValue>.Default.Equals(heap[i].Value, pair.Value))
            {
                return i;
            }
        }
        return -1;
    }

    bool TryRemoveAt(int index)
    {
        if (index < 0)
            return false;
        RemoveAt(index);
        return true;
    }

    void RemoveAt(int index)
    {
        heap.SwitchingRemoveAt(index);
        if (index < heap.Count)
            Restore(index);
    }

    void Restore(int index)
    {
        if (SiftUp(index) == index)
            SiftDown(index);
    }

    int SiftUp(int index)
    {
        while (index > 0)
        {
            var parent = (index - 1) / 2;
            if (!IsAfter(parent, index))
                break;
            Exchange(parent, index);
            index = parent;
        }
        return index;
    }

    void SiftDown(int index)
    {
        while (true)
        {
            var smallest = index;
            for (var child = 2 * index + 1; child <= 2 * index + 2 && child < heap.Count; child++)
            {
                if (IsAfter(smallest, child))
                    smallest = child;
            }
            if (smallest == index)
                return;
            Exchange(smallest, index);
            index = smallest;
        }
    }

    // Compares strictly, so that pairs of equal priority are never swapped.
    bool IsAfter(int left, int right) => comparer.Compare(heap[left].Key, heap[right].Key) > 0;

    void Exchange(int left, int right) => (heap[left], heap[right]) = (heap[right], heap[left]);
}
