namespace Engine;

/// <summary>Rows only for what is in view and one more on each side.</summary>
public abstract class ListView<TItem, TData> : UIComponent where TItem : ListItem<TData>
{
    public TItem? ItemTemplate { get; set; }
    public ScrollRect? Scroll { get; set; }
    public float Spacing { get; set; }
    public ObservableList<TData> Data { get; } = new();
    public IReadOnlyList<TItem> Shown => throw new NotImplementedException();
    public int FirstShown => throw new NotImplementedException();
    public int LastShown => throw new NotImplementedException();

    public virtual void Init() => throw new NotImplementedException();
    public virtual void Clear() => throw new NotImplementedException();
    public TItem? ItemAt(int index) => throw new NotImplementedException();

    /// <summary>Off leaves the rows alone while code animates them.</summary>
    public void FollowScroll(bool on) => throw new NotImplementedException();
    public void Refresh() => throw new NotImplementedException();
    public void ScrollTo(int index) => throw new NotImplementedException();
}
