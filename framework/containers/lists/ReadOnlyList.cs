namespace Quorin;

/// <summary>A read-only view of another list; it shows later changes of that list.</summary>
public class ReadOnlyList<T>(List<T> raw) : ReadOnlyListView<T>(raw)
{
    public override T this[int index] => raw[index];

    public override int IndexOf(T item) => raw.IndexOf(item);

    /// <summary>Enumerates without allocating.</summary>
    public List<T>.Enumerator GetEnumerator() => raw.GetEnumerator();

    protected override IEnumerator<T> Enumerate() => GetEnumerator();
}
