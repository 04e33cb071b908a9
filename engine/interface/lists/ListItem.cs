namespace Engine;

/// <summary>A row of a list view. It is used again for other data as the list scrolls.</summary>
public abstract class ListItem<TData> : UIComponent
{
    /// <summary>The row's place in the data; -1 while it waits in the cache.</summary>
    public int Index { get; internal set; } = -1;

    /// <summary>Shows the given data; nothing of the data before may remain.</summary>
    public virtual void SetData(TData data) { }

    /// <summary>Called when the row has left the view and waits to show other data.</summary>
    public virtual void MovedToCache() { }
}
