using System.Diagnostics.CodeAnalysis;

namespace Quorin;

/// <summary>A dictionary in which two keys together lead to a value. To go through the entries, use <see cref="Raw"/>.</summary>
public class Dictionary<TKey1, TKey2, TValue>(
    IEqualityComparer<TKey1>? firstKeyComparer = null, IEqualityComparer<TKey2>? secondKeyComparer = null)
    where TKey1 : notnull
    where TKey2 : notnull
{
    public readonly Dictionary<TKey1, Dictionary<TKey2, TValue>> Raw = new(firstKeyComparer);

    public Dictionary() : this(null) { }

    /// <summary>How many first keys were used since the last <see cref="Clear"/>, also those with no values left.</summary>
    public int Count => Raw.Count;

    /// <summary>Adds a value or overwrites it; true when the pair of keys is new.</summary>
    public bool Add(TKey1 k1, TKey2 k2, TValue value)
    {
        if (!Raw.TryGetValue(k1, out var inner))
            Raw.Add(k1, inner = new(secondKeyComparer));
        return inner.AddOrUpdate(k2, value);
    }

    public bool Remove(TKey1 k1, TKey2 k2) => Raw.TryGetValue(k1, out var inner) && inner.Remove(k2);

    public bool Contains(TKey1 k1, TKey2 k2) => Raw.TryGetValue(k1, out var inner) && inner.ContainsKey(k2);

    public bool TryGetValue(TKey1 k1, TKey2 k2, [MaybeNullWhen(false)] out TValue value)
    {
        value = default;
        return Raw.TryGetValue(k1, out var inner) && inner.TryGetValue(k2, out value);
    }

    public TValue? GetOrDefault(TKey1 k1, TKey2 k2) => TryGetValue(k1, k2, out var value) ? value : default;

    /// <summary>The inner dictionary under the first key, not a copy; null when that key never received a value.</summary>
    public Dictionary<TKey2, TValue>? GetOrDefault(TKey1 k1) => Raw.GetOrDefault(k1);

    public int GetCount(TKey1 k1) => Raw.TryGetValue(k1, out var inner) ? inner.Count : 0;

    public void Clear() => Raw.Clear();
}
