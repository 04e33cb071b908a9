namespace Engine;

/// <summary>A row of a list view; reused for other data as the list scrolls.</summary>
public abstract class ListItem<TData> : UIComponent
{
    public int Index { get; internal set; }

    public virtual void SetData(TData data) { }
    public virtual void MovedToCache() { }
}
