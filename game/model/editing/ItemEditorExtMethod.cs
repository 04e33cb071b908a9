namespace Varnok;

public static class ItemEditorExtMethod
{
    /// <summary>Removes the item and returns a pointer to the one before it, or else to the one after it.</summary>
    public static IItemEditorPointer<TKey, TItem>? RemoveItemAndGetNearPointer<TKey, TItem>(
        this IItemEditor<TKey, TItem> editor, IItemEditorPointer<TKey, TItem> pointer) where TKey : notnull where TItem : class
    {
        var near = pointer.PrevPointer(wrap: false) ?? pointer.NextPointer(wrap: false);
        return editor.RemoveItem(pointer) ? near : null;
    }
}
