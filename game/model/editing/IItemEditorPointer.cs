namespace Varnok;

/// <summary>A place in an item editor. It holds a key, so it stays on its item while others come and go.</summary>
public interface IItemEditorPointer<TKey, TItem> where TKey : notnull where TItem : class
{
    bool IsValid { get; }
    TKey Key { get; }
    TItem? Item { get; }

    /// <summary>The place in the order of browsing; -1 once the item is gone.</summary>
    int Index { get; }

    /// <summary>False, and the pointer stays, when there is no such neighbour.</summary>
    bool Prev(bool wrap);

    /// <inheritdoc cref="Prev"/>
    bool Next(bool wrap);
    IItemEditorPointer<TKey, TItem>? PrevPointer(bool wrap);
    IItemEditorPointer<TKey, TItem>? NextPointer(bool wrap);
    bool IsFrom(IItemEditor<TKey, TItem> editor);

    /// <summary>False, and the pointer stays, when the editor lacks the key.</summary>
    bool Retarget(TKey? key);
}
