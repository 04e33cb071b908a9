using System.Collections;

namespace Quorin;

/// <summary>Wraps a dictionary of items that know their own key, so that items can be added and removed without naming it.</summary>
public class KeyItemDictionary<TKey, TItem>(Dictionary<TKey, TItem> raw, Func<TItem, TKey?> keySelector) : IEnumerable<TItem>
    where TKey : notnull
    where TItem : class
{
    public readonly Dictionary<TKey, TItem> Raw = raw;

    public TKey? GetKey(TItem? item) => item == null ? default : keySelector(item);

    public bool Add(TItem? item) => item != null && Raw.TryAdd(GetKey(item)!, item);

    /// <summary>Removes the item stored under this item's key, even if that is another object.</summary>
    public bool Remove(TItem? item) => GetKey(item) is { } key && item != null && Raw.Remove(key);

    /// <summary>True only when this very object is stored, not another one with the same key.</summary>
    public bool Contains(TItem? item) => item != null && GetKey(item) is { } key && Raw.GetOrDefault(key) == item;

    /// <summary>Whether every item is still stored under its own key, which may have changed since it was added.</summary>
    public bool Verify() => Raw.All(pair => pair.Value != null && pair.Key.Equals(GetKey(pair.Value)));

    public IEnumerator<TItem> GetEnumerator() => Raw.Values.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
