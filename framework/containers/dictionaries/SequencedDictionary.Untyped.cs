/*
 * Serves callers that hold the insertion-ordered dictionary as an untyped IDictionary, casting
 * keys and values for the typed members and leaving copying and synchronization to the linked
 * list.
 */
using System.Collections;

namespace Quorin;

public partial class SequencedDictionary<TKey, TValue>
{
    bool IDictionary.IsFixedSize => false;

    ICollection IDictionary.Keys => keyToNode.Keys;

    ICollection IDictionary.Values => new ValueCollection(this);

    bool ICollection.IsSynchronized => ((ICollection)ll).IsSynchronized;

    object ICollection.SyncRoot => ((ICollection)ll).SyncRoot;

    object? IDictionary.this[object key]
    {
        get => this[(TKey)key];
        set => this[(TKey)key] = (TValue)value!;
    }

    void IDictionary.Add(object key, object? value) => Add((TKey)key, (TValue)value!);

    bool IDictionary.Contains(object key) => ContainsKey((TKey)key);

    void IDictionary.Remove(object key) => Remove((TKey)key);

    /// <summary>
    /// Copies the pairs into a platform dictionary first, so the walk shows the state at this call
    /// and later changes do not stop it.
    /// </summary>
    IDictionaryEnumerator IDictionary.GetEnumerator() => ((IDictionary)new Dictionary<TKey, TValue>(this)).GetEnumerator();

    void ICollection.CopyTo(Array array, int index) => ((ICollection)ll).CopyTo(array, index);
}
