/*
 * Searches a List<T> with a supplied comparer: Contains, IndexOf and Remove lead to FindIndex, and
 * LastIndexOf leads to FindLastIndex. These methods hide those of List<T> rather than override
 * them, so a call through a List<T> or IList<T> variable compares with the default equality
 * instead.
 */
namespace Quorin;

/// <summary>A list that uses the given comparer to search and remove elements.</summary>
public class ListWithComparer<T> : List<T>
{
    public readonly IEqualityComparer<T> Comparer;

    public ListWithComparer(IEqualityComparer<T> comparer) => Comparer = comparer;

    public ListWithComparer(int capacity, IEqualityComparer<T> comparer) : base(capacity) => Comparer = comparer;

    public ListWithComparer(IEnumerable<T> sequence, IEqualityComparer<T> comparer) : base(sequence) => Comparer = comparer;

    public new bool Contains(T item) => IndexOf(item) >= 0;

    public new int IndexOf(T item) => IndexOf(item, 0);

    public new int IndexOf(T item, int index) => IndexOf(item, index, Count - index);

    public new int IndexOf(T item, int index, int count) => FindIndex(index, count, element => Comparer.Equals(element, item));

    public new int LastIndexOf(T item) => LastIndexOf(item, Count - 1);

    /// <summary>
    /// Looks at index + 1 elements, from index back to 0.
    /// </summary>
    public new int LastIndexOf(T item, int index) => LastIndexOf(item, index, index + 1);

    /// <summary>
    /// An empty list answers -1 for any index and count, before FindLastIndex can check them.
    /// </summary>
    public new int LastIndexOf(T item, int index, int count) =>
        Count == 0 ? -1 : FindLastIndex(index, count, element => Comparer.Equals(element, item));

    public new bool Remove(T item)
    {
        var index = IndexOf(item);
        if (index >= 0)
            RemoveAt(index);
        return index >= 0;
    }
}
