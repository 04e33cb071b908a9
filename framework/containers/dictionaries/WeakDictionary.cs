using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Quorin;

/// <summary>
/// Values for objects that it does not keep alive. The entry of an object that is gone stays until the next
/// <see cref="Clean()"/>, which also disposes its value.
/// </summary>
public class WeakDictionary<TKey, TValue> : IDictionary<TKey, TValue> where TKey : class
{
    readonly Dictionary<HashableWeakRef<TKey>, TValue> entries = [];

    /// <summary>Whether every walk begins with a <see cref="Clean()"/>.</summary>
    public bool IsAutoClean { get; set; } = true;

    /// <summary>With the entries of objects that are gone.</summary>
    public int Count => entries.Count;

    public bool IsReadOnly => false;

    /// <summary>The objects that are there now, in a list of their own.</summary>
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

    /// <summary>Removes the entries of all objects that are gone; false when there were none.</summary>
    public bool Clean()
    {
        var dead = entries.Keys.Where(key => !key.IsAlive).ToList();
        foreach (var key in dead)
            Clean(key);
        return dead.Count > 0;
    }

    /// <summary>Removes one entry and disposes its value; false while its object lives.</summary>
    public bool Clean(HashableWeakRef<TKey> key)
    {
        if (key.IsAlive)
            return false;
        entries.Remove(key, out var value);
        (value as IDisposable)?.Dispose();
        return true;
    }

    /// <summary>Entries of objects that are gone come with a null key.</summary>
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
