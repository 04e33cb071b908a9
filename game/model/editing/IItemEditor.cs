namespace Varnok;

/// <summary>Keyed items as an editing tool sees them. Enumerating gives them in the order of browsing.</summary>
public interface IItemEditor<TKey, TItem> : IEnumerable<TItem> where TKey : notnull where TItem : class
{
    int ItemCount { get; }

    /// <summary>Browse in the order of the keys instead of the order of storage.</summary>
    bool UseSortedPointer { get; set; }
    bool UseAscendingSortedPointer { get; set; }

    TKey? GetKey(TItem? item);
    void SetKey(TItem item, TKey key);

    /// <summary>False for an item whose key is missing or taken.</summary>
    bool AddItem(TItem? item);
    bool RemoveItem(TKey? key);
    bool RemoveItem(TItem? item);
    bool RemoveItem(IItemEditorPointer<TKey, TItem>? pointer);

    TItem? FindItem(TKey? key);
    bool ContainsKey(TKey key);

    /// <summary>True for the stored object itself, not for a copy of it.</summary>
    bool ContainsItem(TItem? item);

    IItemEditorPointer<TKey, TItem>? GetPointer(TKey? key);
    IItemEditorPointer<TKey, TItem>? GetPointer(TItem? item);
    IItemEditorPointer<TKey, TItem>? GetBeginPointer();

    /// <summary>A pointer at the last item, not behind it.</summary>
    IItemEditorPointer<TKey, TItem>? GetEndPointer();

    /// <summary>A copy to work on; it is not stored.</summary>
    TItem? DuplicateItem(TKey? key);
    TItem? DuplicateItem(TItem? item);
    TItem? DuplicateItem(IItemEditorPointer<TKey, TItem>? pointer);

    /// <summary>Overwrites the stored item of the same key from an edited copy.</summary>
    bool ApplyItem(TItem? item);

    /// <summary>Overwrites the item stored under the key, which keeps that key.</summary>
    bool ApplyItem(TKey? key, TItem? item);
    bool ApplyItem(IItemEditorPointer<TKey, TItem>? pointer, TItem? item);

    /// <summary>True when every item is stored under its own key; otherwise logs the first that is not.</summary>
    bool Verify();
    void Save();
    void Load();
}
