using System.Diagnostics.CodeAnalysis;

namespace Quorin;

/// <summary>A dictionary in which three keys together lead to a value. To go through the entries, use <see cref="Raw"/>.</summary>
public class Dictionary<TKey1, TKey2, TKey3, TValue>
    where TKey1 : notnull
    where TKey2 : notnull
    where TKey3 : notnull
{
    public readonly Dictionary<TKey1, Dictionary<TKey2, TKey3, TValue>> Raw = [];

    /// <summary>How many first keys were used since the last <see cref="Clear"/>, also those with no values left.</summary>
    public int Count => Raw.Count;

    /// <summary>Adds a value or overwrites it; true when these three keys together are new.</summary>
    public bool Add(TKey1 k1, TKey2 k2, TKey3 k3, TValue value) => Raw.GetOrNew(k1).Add(k2, k3, value);

    public bool Remove(TKey1 k1, TKey2 k2, TKey3 k3) => Raw.TryGetValue(k1, out var inner) && inner.Remove(k2, k3);

    public bool Contains(TKey1 k1, TKey2 k2, TKey3 k3) => Raw.TryGetValue(k1, out var inner) && inner.Contains(k2, k3);

    public bool TryGetValue(TKey1 k1, TKey2 k2, TKey3 k3, [MaybeNullWhen(false)] out TValue value)
    {
        value = default;
        return Raw.TryGetValue(k1, out var inner) && inner.TryGetValue(k2, k3, out value);
    }

    public TValue? GetOrDefault(TKey1 k1, TKey2 k2, TKey3 k3) => TryGetValue(k1, k2, k3, out var value) ? value : default;

    /// <summary>How many second keys lie under the first key.</summary>
    public int GetCount(TKey1 k1) => Raw.TryGetValue(k1, out var inner) ? inner.Count : 0;

    public void Clear() => Raw.Clear();
}
