namespace Quorin;

/// <summary>A live view of somebody else's list that cannot change it.</summary>
public class ReadOnlyList<T>(List<T> raw) : ReadOnlyListView<T>(raw)
{
    public override T this[int index] => raw[index];

    public override int IndexOf(T item) => raw.IndexOf(item);

    /// <summary>Walks without allocating.</summary>
    public List<T>.Enumerator GetEnumerator() => raw.GetEnumerator();

    protected override IEnumerator<T> Enumerate() => GetEnumerator();
}
