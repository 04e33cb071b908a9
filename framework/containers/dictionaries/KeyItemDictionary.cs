using System.Collections;

namespace Quorin;

/// <summary>Items in somebody's dictionary, each under the key that it carries itself.</summary>
public class KeyItemDictionary<TKey, TItem>(Dictionary<TKey, TItem> raw, Func<TItem, TKey?> keySelector) : IEnumerable<TItem>
    where TKey : notnull
    where TItem : class
{
    public readonly Dictionary<TKey, TItem> Raw = raw;

    public TKey? GetKey(TItem? item) => item == null ? default : keySelector(item);

    public bool Add(TItem? item) => item != null && Raw.TryAdd(GetKey(item)!, item);

    /// <summary>Removes whatever item is stored under this item's key.</summary>
    public bool Remove(TItem? item) => GetKey(item) is { } key && item != null && Raw.Remove(key);

    /// <summary>True only for the very item that is stored.</summary>
    public bool Contains(TItem? item) => item != null && GetKey(item) is { } key && Raw.GetOrDefault(key) == item;

    /// <summary>Whether every item still lies under its own key.</summary>
    public bool Verify() => Raw.All(pair => pair.Value != null && pair.Key.Equals(GetKey(pair.Value)));

    public IEnumerator<TItem> GetEnumerator() => Raw.Values.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
