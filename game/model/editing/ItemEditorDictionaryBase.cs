/*
 * Keeps three views of the same items in step: the caller's dictionary, a list in the order of
 * browsing and a map from key to place in that list. Successful additions and removals and both
 * sorting switches end in Rebuild, which derives the list and the map anew from the dictionary.
 * Pointers hold just a key, which GetCurrentIndex and GetNeighbour resolve through the map and the
 * list. ApplyItem changes a stored object in place and keeps its key, so it needs no rebuild.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Varnok;

/// <summary>
/// Edits the items of a dictionary that belongs to the caller. A tool derives from this and defines how keys are set and items saved.
/// Direct changes to the dictionary appear in the order of browsing after the next addition, removal or change of sorting.
/// </summary>
public abstract class ItemEditorDictionaryBase<TKey, TItem> : IItemEditor<TKey, TItem> where TKey : notnull where TItem : class
{
    protected ItemEditorDictionaryBase(Func<TItem, TKey> keySelector, Dictionary<TKey, TItem> items)
    {
        KeySelector = keySelector;
        Items = items;
        // Rebuild reads both properties, so it must come last.
        Rebuild();
    }

    /// <summary>
    /// Counts entries without an item too, and direct changes at once, so it can differ from the
    /// number of items enumerated.
    /// </summary>
    public int ItemCount => Items.Count;

    public bool UseSortedPointer
    {
        get;
        set
        {
            field = value;
            Rebuild();
        }
    }

    /// <summary>
    /// The initial true goes straight to the backing field, without the setter, so no Rebuild runs
    /// before the constructor has set Items.
    /// </summary>
    public bool UseAscendingSortedPointer
    {
        get;
        set
        {
            field = value;
            Rebuild();
        }
    } = true;

    protected Func<TItem, TKey> KeySelector { get; }
    protected Dictionary<TKey, TItem> Items { get; }

    /// <summary>The items in the order of browsing.</summary>
    List<TItem> PointerRail { get; } = [];
    Dictionary<TKey, int> KeyToIndex { get; } = [];

    public abstract void SetKey(TItem item, TKey key);
    public abstract void Save();
    public abstract void Load();

    public TKey? GetKey(TItem? item) => item == null ? default : KeySelector(item);

    public bool AddItem(TItem? item)
    {
        if (item == null || KeySelector(item) is not { } key || !Items.TryAdd(key, item)) return false;
        Rebuild();
        return true;
    }

    public bool RemoveItem(TKey? key)
    {
        if (key == null || !Items.Remove(key)) return false;
        Rebuild();
        return true;
    }

    /// <summary>
    /// Goes by key, so a copy from DuplicateItem removes the stored item that has the same key.
    /// </summary>
    public bool RemoveItem(TItem? item) => item != null && RemoveItem(KeySelector(item));
    public bool RemoveItem(IItemEditorPointer<TKey, TItem>? pointer) => IsValid(pointer) && RemoveItem(pointer.Key);

    public TItem? FindItem(TKey? key) => key == null ? null : Items.GetValueOrDefault(key);
    public bool ContainsKey(TKey key) => Items.ContainsKey(key);
    public bool ContainsItem(TItem? item) => item != null && FindItem(KeySelector(item)) == item;

    public IItemEditorPointer<TKey, TItem>? GetPointer(TKey? key) =>
        key != null && ContainsKey(key) ? new ItemEditorPointerDictionaryBase<TKey, TItem>(this, key) : null;

    public IItemEditorPointer<TKey, TItem>? GetPointer(TItem? item) => item == null ? null : GetPointer(KeySelector(item));
    public IItemEditorPointer<TKey, TItem>? GetBeginPointer() => GetPointer(PointerRail.FirstOrDefault());
    public IItemEditorPointer<TKey, TItem>? GetEndPointer() => GetPointer(PointerRail.LastOrDefault());

    /// <summary>Returns the pointer's place in the order of browsing; -1 if its item is gone or it belongs to another editor.</summary>
    public int GetCurrentIndex(IItemEditorPointer<TKey, TItem>? pointer) => IsValid(pointer) ? KeyToIndex.GetValueOrDefault(pointer.Key, -1) : -1;

    public TKey IndexToKey(int index) => KeySelector(PointerRail[index]);

    public virtual TItem? DuplicateItem(TItem? item) => item == null ? null : Replicator.Clone(item);
    public TItem? DuplicateItem(TKey? key) => DuplicateItem(FindItem(key));
    public TItem? DuplicateItem(IItemEditorPointer<TKey, TItem>? pointer) => IsValid(pointer) ? DuplicateItem(pointer.Key) : null;

    public bool ApplyItem(TItem? item) => item != null && ApplyItem(KeySelector(item), item);
    public bool ApplyItem(IItemEditorPointer<TKey, TItem>? pointer, TItem? item) => IsValid(pointer) && ApplyItem(pointer.Key, item);

    public bool ApplyItem(TKey? key, TItem? item)
    {
        if (item == null || FindItem(key) is not { } stored) return false;
        CopyItem(item, stored);
        // Copying can bring in the key of the edited item, so this restores the one it is stored
        // under: an item with key 7 applied to key 3 leaves the stored item with 3.
        SetKey(stored, key!);
        return true;
    }

    public bool Verify()
    {
        foreach (var (key, item) in Items)
        {
            if (item != null && key.Equals(KeySelector(item))) continue;
            var fault = item == null ? $"No value at {key}" : $"Dictionary Key is different at Item Key: {key} =/= {KeySelector(item)}";
            EngineConsole.Error("ItemEditorDictionaryBase.Verify(): " + fault);
            return false;
        }
        return true;
    }

    /// <summary>
    /// Reads the live list, so adding, removing or changing the sorting inside a foreach makes its
    /// next step throw InvalidOperationException.
    /// </summary>
    public IEnumerator<TItem> GetEnumerator() => PointerRail.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal IItemEditorPointer<TKey, TItem>? GetNeighbour(IItemEditorPointer<TKey, TItem> pointer, int step, bool wrap)
    {
        var index = GetCurrentIndex(pointer);
        if (index == -1) return null;
        index += step;
        // With 3 items, a step back from 0 gives (-1 + 3) % 3 = 2, and a step on from 2 gives (3 +
        // 3) % 3 = 0. Without wrap, -1 or 3 finds no item and the result is null.
        if (wrap) index = (index + PointerRail.Count) % PointerRail.Count;
        return GetPointer(PointerRail.ElementAtOrDefault(index));
    }

    protected virtual void CopyItem(TItem from, TItem to) => KeyItemReplicator.Copy(from, to);

    /// <summary>Updates the order of browsing. <see cref="Load"/> must call this after filling <see cref="Items"/>.</summary>
    protected void Rebuild()
    {
        // Entries without an item are left out here, because Verify reports them.
        var items = Items.Values.Where(item => item != null);
        if (UseSortedPointer) items = UseAscendingSortedPointer ? items.OrderBy(KeySelector) : items.OrderByDescending(KeySelector);
        PointerRail.Clear();
        PointerRail.AddRange(items);
        KeyToIndex.Clear();
        // The map goes by the items' own keys, not the dictionary's, and Add throws when two items
        // report the same one.
        for (var i = 0; i < PointerRail.Count; i++) KeyToIndex.Add(IndexToKey(i), i);
    }

    bool IsValid([NotNullWhen(true)] IItemEditorPointer<TKey, TItem>? pointer) => pointer != null && pointer.IsFrom(this) && ContainsKey(pointer.Key);
}
