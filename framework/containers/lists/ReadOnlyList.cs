using System.Collections.ObjectModel;

namespace Quorin;

/// <summary>A live view of somebody else's list that cannot change it.</summary>
public class ReadOnlyList<T>(List<T> raw) : ReadOnlyCollection<T>(raw)
{
    /// <summary>Walks without allocating.</summary>
    public new List<T>.Enumerator GetEnumerator() => ((List<T>)Items).GetEnumerator();
}
