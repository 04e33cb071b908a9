using System.Collections;

namespace Quorin;

/// <summary>A live, typed view of an untyped list. Elements of another type read as null.</summary>
public class ReadOnlyListCasted<T>(IList raw) : IReadOnlyList<T?> where T : class
{
    public int Count => raw.Count;

    public T? this[int index] => raw[index] as T;

    public int IndexOf(T? item) => raw.IndexOf(item);

    public bool Contains(T? item) => raw.Contains(item);

    public void CopyTo(T?[] array, int arrayIndex) => raw.CopyTo(array, arrayIndex);

    public IEnumerator<T?> GetEnumerator()
    {
        foreach (var element in raw)
            yield return element as T;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
