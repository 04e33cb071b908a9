using System.Collections;

namespace Quorin;

/// <summary>A read-only view of another dictionary; it shows later changes of that dictionary.</summary>
public class ReadOnlyDictionary<TKey, TValue>(Dictionary<TKey, TValue> dict_)
    : System.Collections.ObjectModel.ReadOnlyDictionary<TKey, TValue>(dict_), IDictionary<TKey, TValue>, IDictionary
    where TKey : notnull
{
    // Only what differs from the base class is written here; all other interface members come from there.
    TValue IDictionary<TKey, TValue>.this[TKey key]
    {
        get => this[key];
        set => throw Refusal();
    }

    /// <summary>The value, or null when the key is missing or has another type. Setting throws.</summary>
    object? IDictionary.this[object key]
    {
        get => ((IDictionary)Dictionary)[key];
        set => throw Refusal();
    }

    /// <summary>Enumerates without allocating.</summary>
    public new Dictionary<TKey, TValue>.Enumerator GetEnumerator() => ((Dictionary<TKey, TValue>)Dictionary).GetEnumerator();

    void IDictionary<TKey, TValue>.Add(TKey key, TValue value) => throw Refusal();

    bool IDictionary<TKey, TValue>.Remove(TKey key) => throw Refusal();

    void ICollection<KeyValuePair<TKey, TValue>>.Add(KeyValuePair<TKey, TValue> pair) => throw Refusal();

    void ICollection<KeyValuePair<TKey, TValue>>.Clear() => throw Refusal();

    bool ICollection<KeyValuePair<TKey, TValue>>.Remove(KeyValuePair<TKey, TValue> pair) => throw Refusal();

    void IDictionary.Add(object key, object? value) => throw Refusal();

    void IDictionary.Clear() => throw Refusal();

    void IDictionary.Remove(object key) => throw Refusal();

    static NotSupportedException Refusal() => new("ReadOnlyDictionary");
}
