/*
 * Stores each entry under the int that has the same 32 bits as its enum key, and turns that int
 * back into the enum when pairs are read. Typed calls convert the key and go to one platform
 * dictionary, which the key and value views also read. An enumerator remembers the change counter
 * at its start and compares it on each step, so code that removes entries must collect their keys
 * first and remove them after the walk.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Quorin;

/// <summary>
/// A dictionary whose keys are 32-bit enum values. It keeps the order of adding, except that an entry added after a removal takes the
/// free place.
/// </summary>
public partial class EnumDictionary<TKey, TValue> : IDictionary<TKey, TValue>, IDictionary
    where TKey : struct, Enum
{
    readonly Dictionary<int, TValue> raw = [];

    // Counts the changes, so that an enumeration can notice them: the platform's dictionary would allow a removal, here it is a mistake.
    int version;

    public int Count => raw.Count;

    public KeyCollection Keys => new(this);

    public ValueCollection Values => new(this);

    bool ICollection<KeyValuePair<TKey, TValue>>.IsReadOnly => false;

    ICollection<TKey> IDictionary<TKey, TValue>.Keys => Keys;

    ICollection<TValue> IDictionary<TKey, TValue>.Values => Values;

    public TValue this[TKey key]
    {
        get => raw[ToInternalKey(key)];
        set
        {
            // Counts even when only the value of an existing key is replaced, so assigning inside
            // a foreach over this dictionary makes the next step throw.
            version++;
            raw[ToInternalKey(key)] = value;
        }
    }

    /// <summary>
    /// Leaves the counter alone because the platform's enumerator notices an addition by itself. A
    /// key that is already present throws ArgumentException.
    /// </summary>
    public void Add(TKey key, TValue value) => raw.Add(ToInternalKey(key), value);

    public bool ContainsKey(TKey key) => raw.ContainsKey(ToInternalKey(key));

    public bool ContainsValue(TValue value) => raw.ContainsValue(value);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) =>
        raw.TryGetValue(ToInternalKey(key), out value);

    public bool Remove(TKey key)
    {
        if (!raw.Remove(ToInternalKey(key)))
            return false;
        version++;
        return true;
    }

    public void Clear()
    {
        if (raw.Count > 0)
            version++;
        raw.Clear();
    }

    public void CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex)
    {
        foreach (var pair in this)
            array[arrayIndex++] = pair;
    }

    public Enumerator GetEnumerator() => new(this);

    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void ICollection<KeyValuePair<TKey, TValue>>.Add(KeyValuePair<TKey, TValue> pair) => Add(pair.Key, pair.Value);

    bool ICollection<KeyValuePair<TKey, TValue>>.Contains(KeyValuePair<TKey, TValue> pair) =>
        TryGetValue(pair.Key, out var value) && EqualityComparer<TValue>.Default.Equals(value, pair.Value);

    /// <summary>
    /// Removes only if the value matches too: with 5 stored under a key, asking to remove that key
    /// with 6 returns false.
    /// </summary>
    bool ICollection<KeyValuePair<TKey, TValue>>.Remove(KeyValuePair<TKey, TValue> pair) =>
        ((ICollection<KeyValuePair<TKey, TValue>>)this).Contains(pair) && Remove(pair.Key);

    /// <summary>
    /// Copies the bits without boxing: in a uint-based enum, 0xFFFFFFFF becomes -1 and comes back
    /// unchanged. An enum of another size, such as a byte-based one, makes BitCast throw
    /// NotSupportedException.
    /// </summary>
    static int ToInternalKey(TKey key) => Unsafe.BitCast<TKey, int>(key);

    static TKey ToExternalKey(int key) => Unsafe.BitCast<int, TKey>(key);

    public struct Enumerator : IEnumerator<KeyValuePair<TKey, TValue>>
    {
        readonly EnumDictionary<TKey, TValue> dictionary;
        readonly int version;
        Dictionary<int, TValue>.Enumerator enumerator;

        internal Enumerator(EnumDictionary<TKey, TValue> dictionary)
        {
            this.dictionary = dictionary;
            version = dictionary.version;
            enumerator = dictionary.raw.GetEnumerator();
        }

        public readonly KeyValuePair<TKey, TValue> Current =>
            new(ToExternalKey(enumerator.Current.Key), enumerator.Current.Value);

        readonly object IEnumerator.Current => Current;

        public bool MoveNext() => version == dictionary.version
            ? enumerator.MoveNext()
            : throw new InvalidOperationException("The dictionary was changed while it was walked");

        /// <summary>
        /// Starts over with the current counter, so an enumerator that was stopped by a change
        /// works again.
        /// </summary>
        public void Reset() => this = new(dictionary);

        public readonly void Dispose() { }
    }
}
