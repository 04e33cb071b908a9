namespace Varnok;

/// <summary>Gives an editing tool access to items with keys. Enumerating yields them in the order of browsing.</summary>
public interface IItemEditor<TKey, TItem> : IEnumerable<TItem> where TKey : notnull where TItem : class
{
    int ItemCount { get; }

    /// <summary>Whether to browse in the order of the keys, instead of the order in which items are stored.</summary>
    bool UseSortedPointer { get; set; }
    bool UseAscendingSortedPointer { get; set; }

    TKey? GetKey(TItem? item);
    void SetKey(TItem item, TKey key);

    /// <summary>Adds an item. Returns false when its key is missing or taken.</summary>
    bool AddItem(TItem? item);
    bool RemoveItem(TKey? key);
    bool RemoveItem(TItem? item);
    bool RemoveItem(IItemEditorPointer<TKey, TItem>? pointer);

    TItem? FindItem(TKey? key);
    bool ContainsKey(TKey key);

    /// <summary>Whether this very object is stored, and not just a copy of it.</summary>
    bool ContainsItem(TItem? item);

    IItemEditorPointer<TKey, TItem>? GetPointer(TKey? key);
    IItemEditorPointer<TKey, TItem>? GetPointer(TItem? item);
    IItemEditorPointer<TKey, TItem>? GetBeginPointer();

    /// <summary>Returns a pointer to the last item, not to a place behind it.</summary>
    IItemEditorPointer<TKey, TItem>? GetEndPointer();

    /// <summary>Returns a copy of an item to work on, which isn't stored.</summary>
    TItem? DuplicateItem(TKey? key);
    TItem? DuplicateItem(TItem? item);
    TItem? DuplicateItem(IItemEditorPointer<TKey, TItem>? pointer);

    /// <summary>Overwrites the stored item of the same key from an edited copy.</summary>
    bool ApplyItem(TItem? item);

    /// <summary>Overwrites the item stored under the key, which keeps that key.</summary>
    bool ApplyItem(TKey? key, TItem? item);
    bool ApplyItem(IItemEditorPointer<TKey, TItem>? pointer, TItem? item);

    /// <summary>Whether every item is stored under its own key. Logs the first that isn't.</summary>
    bool Verify();
    void Save();
    void Load();
}
