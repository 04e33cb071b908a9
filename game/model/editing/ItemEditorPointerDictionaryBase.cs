/*
 * Holds a key and asks its editor for everything else, so item and index are looked up anew at
 * each access. Moving means finding the neighbour's key and taking it over, while PrevPointer and
 * NextPointer leave this pointer where it is.
 */
namespace Varnok;

/// <summary>The pointer that an <see cref="ItemEditorDictionaryBase{TKey, TItem}"/> hands out.</summary>
public class ItemEditorPointerDictionaryBase<TKey, TItem>(ItemEditorDictionaryBase<TKey, TItem> editor, TKey key)
    : IItemEditorPointer<TKey, TItem> where TKey : notnull where TItem : class
{
    public TKey Key { get; private set; } = key;
    public bool IsValid => Index != -1;
    public TItem? Item => editor.FindItem(Key);
    public int Index => editor.GetCurrentIndex(this);

    /// <summary>
    /// A removed item has no neighbour, so Prev and Next return false until Retarget gives another
    /// key.
    /// </summary>
    public bool Prev(bool wrap) => PrevPointer(wrap) is { } neighbour && Retarget(neighbour.Key);
    public bool Next(bool wrap) => NextPointer(wrap) is { } neighbour && Retarget(neighbour.Key);

    public IItemEditorPointer<TKey, TItem>? PrevPointer(bool wrap) => editor.GetNeighbour(this, step: -1, wrap);
    public IItemEditorPointer<TKey, TItem>? NextPointer(bool wrap) => editor.GetNeighbour(this, step: 1, wrap);

    public bool IsFrom(IItemEditor<TKey, TItem> other) => ReferenceEquals(editor, other);

    public bool Retarget(TKey? key)
    {
        if (key == null || !editor.ContainsKey(key)) return false;
        Key = key;
        return true;
    }
}
