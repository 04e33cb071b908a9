namespace Engine;

/// <summary>A row of a list view; reused for other data as the list scrolls.</summary>
public abstract class ListItem<TData> : UIComponent
{
    /// <summary>The row's place in the data; -1 while it waits in the cache.</summary>
    public int Index { get; internal set; } = -1;

    /// <summary>Shows other data, and nothing of the last.</summary>
    public virtual void SetData(TData data) { }

    /// <summary>The row left the view and waits for other data.</summary>
    public virtual void MovedToCache() { }
}
