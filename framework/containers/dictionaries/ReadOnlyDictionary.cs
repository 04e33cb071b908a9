namespace Quorin;

/// <summary>A live view of somebody else's dictionary that cannot change it.</summary>
public class ReadOnlyDictionary<TKey, TValue>(Dictionary<TKey, TValue> dict)
    : System.Collections.ObjectModel.ReadOnlyDictionary<TKey, TValue>(dict)
    where TKey : notnull
{
    /// <summary>Walks without allocating.</summary>
    public new Dictionary<TKey, TValue>.Enumerator GetEnumerator() => ((Dictionary<TKey, TValue>)Dictionary).GetEnumerator();
}
