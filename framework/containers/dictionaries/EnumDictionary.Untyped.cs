/*
 * Serves callers that hold the enum dictionary as an untyped IDictionary: keys and values are cast
 * and handed to the typed members, so a key of an unrelated type, such as a string, throws
 * InvalidCastException.
 */
using System.Collections;

namespace Quorin;

public partial class EnumDictionary<TKey, TValue>
{
    bool IDictionary.IsFixedSize => false;

    bool IDictionary.IsReadOnly => false;

    ICollection IDictionary.Keys => Keys;

    ICollection IDictionary.Values => Values;

    bool ICollection.IsSynchronized => false;

    object ICollection.SyncRoot => raw;

    object? IDictionary.this[object key]
    {
        get => TryGetValue((TKey)key, out var value) ? value : null;
        set => this[(TKey)key] = (TValue)value!;
    }

    void IDictionary.Add(object key, object? value) => Add((TKey)key, (TValue)value!);

    bool IDictionary.Contains(object key) => ContainsKey((TKey)key);

    void IDictionary.Remove(object key) => Remove((TKey)key);

    /// <summary>
    /// Walks a copy made at this call, so later changes neither show up nor stop the walk.
    /// </summary>
    IDictionaryEnumerator IDictionary.GetEnumerator() =>
        ((IDictionary)new Dictionary<TKey, TValue>(this)).GetEnumerator();

    void ICollection.CopyTo(Array array, int index) => CopyTo((KeyValuePair<TKey, TValue>[])array, index);
}
