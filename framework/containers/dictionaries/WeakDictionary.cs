using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Quorin;

/// <summary>
/// A dictionary that does not keep its keys alive. The entry of a collected key stays until the next <see cref="Clean()"/> removes it and
/// disposes its value.
/// </summary>
public class WeakDictionary<TKey, TValue> : IDictionary<TKey, TValue> where TKey : class
{
    readonly Dictionary<HashableWeakRef<TKey>, TValue> entries = [];

    /// <summary>Whether every enumeration starts with a <see cref="Clean()"/>.</summary>
    public bool IsAutoClean { get; set; } = true;

    /// <summary>The number of entries, including those whose key has been collected but not yet cleaned up.</summary>
    public int Count => entries.Count;

    public bool IsReadOnly => false;

    /// <summary>A copy of the keys that are still alive.</summary>
    public ICollection<TKey> Keys => [.. this.Select(pair => pair.Key)];

    public ICollection<TValue> Values => entries.Values;

    public TValue this[TKey key]
    {
        get => entries[new(key)];
        set => entries[new(key)] = value;
    }

    public void Add(TKey key, TValue value) => entries.Add(new(key), value);

    public bool ContainsKey(TKey key) => entries.ContainsKey(new(key));

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => entries.TryGetValue(new(key), out value);

    public bool Remove(TKey key) => entries.Remove(new(key));

    public void Clear() => entries.Clear();

    /// <summary>Removes the entries of all collected keys and disposes their values; false when there were none.</summary>
    public bool Clean()
    {
        var dead = entries.Keys.Where(key => !key.IsAlive).ToList();
        foreach (var key in dead)
            Clean(key);
        return dead.Count > 0;
    }

    /// <summary>Removes one entry and disposes its value; does nothing and returns false while the key is alive.</summary>
    public bool Clean(HashableWeakRef<TKey> key)
    {
        if (key.IsAlive)
            return false;
        entries.Remove(key, out var value);
        (value as IDisposable)?.Dispose();
        return true;
    }

    /// <summary>Copies all pairs; the key is null where it has been collected.</summary>
    public void CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex)
    {
        foreach (var (key, value) in entries)
            array[arrayIndex++] = new(key.Target!, value);
    }

    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator()
    {
        if (IsAutoClean)
            Clean();
        foreach (var (key, value) in entries)
            yield return new(key.Target!, value);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void ICollection<KeyValuePair<TKey, TValue>>.Add(KeyValuePair<TKey, TValue> pair) => Add(pair.Key, pair.Value);

    bool ICollection<KeyValuePair<TKey, TValue>>.Contains(KeyValuePair<TKey, TValue> pair) => ContainsKey(pair.Key);

    bool ICollection<KeyValuePair<TKey, TValue>>.Remove(KeyValuePair<TKey, TValue> pair) => Remove(pair.Key);
}
