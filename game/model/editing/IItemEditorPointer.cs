namespace Varnok;

/// <summary>A place in an item editor. It holds a key, so it stays on its item while others come and go.</summary>
public interface IItemEditorPointer<TKey, TItem> where TKey : notnull where TItem : class
{
    bool IsValid { get; }
    TKey Key { get; }
    TItem? Item { get; }

    /// <summary>The place in the order of browsing; -1 once the item is gone.</summary>
    int Index { get; }

    /// <summary>Moves to the previous item. Returns false, and stays, when there is none.</summary>
    bool Prev(bool wrap);

    /// <summary>Moves to the next item. Returns false, and stays, when there is none.</summary>
    bool Next(bool wrap);
    IItemEditorPointer<TKey, TItem>? PrevPointer(bool wrap);
    IItemEditorPointer<TKey, TItem>? NextPointer(bool wrap);
    bool IsFrom(IItemEditor<TKey, TItem> editor);

    /// <summary>Moves to the item with this key. Returns false, and stays, when there is none.</summary>
    bool Retarget(TKey? key);
}
