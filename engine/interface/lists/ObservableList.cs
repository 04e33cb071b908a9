/*
 * Wraps a list and raises an event after each change, so a handler, which runs before the call
 * returns, already reads the new contents. Single insertions and removals pass their index, which
 * lets ListView shift its rows; the other changes raise Reset, on which it fills its rows anew.
 */
using System.Collections;

namespace Engine;

/// <summary>A list that tells its view of each change at once.</summary>
public sealed class ObservableList<T> : IReadOnlyList<T>
{
    readonly List<T> items = [];

    internal event Action<int>? Inserted, Removed;
    internal event Action? Reset;

    public int Count => items.Count;

    public T this[int index]
    {
        get => items[index];
        set
        {
            items[index] = value;
            Reset?.Invoke();
        }
    }

    public void Add(T item) => Insert(items.Count, item);

    public void AddRange(IEnumerable<T> more)
    {
        items.AddRange(more);
        Reset?.Invoke();
    }

    public void Insert(int index, T item)
    {
        items.Insert(index, item);
        Inserted?.Invoke(index);
    }

    public void RemoveAt(int index)
    {
        items.RemoveAt(index);
        Removed?.Invoke(index);
    }

    public int RemoveAll(Predicate<T> match)
    {
        var count = 0;
        // Runs from the end, since a removal shifts only entries already tested. With matches at 1
        // and 3, Removed gets 3, then 1.
        for (var i = items.Count - 1; i >= 0; i--)
        {
            if (!match(items[i])) continue;
            RemoveAt(i);
            count++;
        }
        return count;
    }

    public void Clear()
    {
        items.Clear();
        Reset?.Invoke();
    }

    public int FindIndex(Predicate<T> match) => items.FindIndex(match);
    public int IndexOf(T item) => items.IndexOf(item);

    public void Sort(Comparison<T> comparison)
    {
        // Entries that compare as equal may swap places, as this sort is not stable.
        items.Sort(comparison);
        Reset?.Invoke();
    }

    public List<T>.Enumerator GetEnumerator() => items.GetEnumerator();
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => items.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => items.GetEnumerator();
}
