namespace Engine;

/// <summary>Shows a list with rows only for what is in view and one more on each side. Runs down or right, as its scroll view.</summary>
public abstract class ListView<TItem, TData> : UIComponent where TItem : ListItem<TData>
{
    /// <summary>How often the rows in view are determined again because new rows turned out longer or shorter than assumed.</summary>
    const int MostRounds = 8;

    /// <summary>The rows that exist now, in the order of their data.</summary>
    readonly List<TItem> shown = [];
    readonly Stack<TItem> cache = new();
    readonly RowPlaces places = new();
    TItem? itemTemplate;
    bool isSetUp, followsScroll = true;
    float templateLength, viewSeen;

    /// <summary>The row that is copied for every entry; it is never shown itself.</summary>
    public TItem? ItemTemplate { get => itemTemplate; set => itemTemplate = value; }
    public ScrollRect? Scroll { get; set; }
    public float Spacing { get; set; }

    /// <summary>The entries of the list. Any change of them makes, moves and frees rows at once.</summary>
    public ObservableList<TData> Data { get; } = new();
    public IReadOnlyList<TItem> Shown => shown;

    protected ListView()
    {
        Data.Inserted += OnInserted;
        Data.Removed += OnRemoved;
        Data.Reset += Refresh;
    }

    /// <summary>The index of the last row that exists; -1 while there is none.</summary>
    public int LastShown => shown.Count == 0 ? -1 : shown[^1].Index;

    /// <summary>Prepares the list; happens by itself at the first use.</summary>
    public virtual void Init()
    {
        if (isSetUp || !itemTemplate || !Scroll || !Scroll!.Content) return;
        isSetUp = true;
        places.Spacing = Spacing;
        templateLength = itemTemplate!.RectTr.Rect.Size[Axis];
        // A template from a file of its own never wakes anyway.
        if (itemTemplate.Node.IsInScene) itemTemplate.Node.SetActive(false);
        HoldBeginning();
        Scroll.Scrolled += OnScrolled;
        Refresh();
    }

    public virtual void Clear() => Data.Clear();

    /// <summary>The row of an entry; null while the entry is out of view.</summary>
    public TItem? ItemAt(int index)
    {
        foreach (var item in shown)
            if (item.Index == index)
                return item;
        return null;
    }

    /// <summary>Sets whether rows come and go with scrolling; switched off, they are left alone while code animates them.</summary>
    public void FollowScroll(bool on)
    {
        followsScroll = on;
        if (on && isSetUp) Fill();
    }

    /// <summary>Gives all rows their data anew.</summary>
    public void Refresh()
    {
        Init();
        if (!isSetUp) return;
        while (shown.Count > 0) Free(shown.Count - 1);
        places.Reset(Data.Count, templateLength);
        Fill();
    }

    /// <summary>Brings the rows' places up to date after code has changed their size or scale, without giving them data.</summary>
    public void Arrange()
    {
        if (!isSetUp) return;
        MeasureShown();
        PlaceShown();
    }

    /// <summary>Scrolls so that a row lies at the beginning of the view, as far as the list's end allows.</summary>
    public void ScrollTo(int index)
    {
        Init();
        if (!isSetUp || Data.Count == 0) return;
        var hidden = places.Total - ViewLength;
        var part = hidden <= 0 ? 0 : Math.Clamp(places.Start(Math.Clamp(index, 0, Data.Count - 1)) / hidden, 0, 1);
        if (Axis == 1) Scroll!.VerticalPosition = 1 - part;
        else Scroll!.HorizontalPosition = part;
        Fill();
    }

    protected internal override void OnWake() => Init();

    protected internal override void OnLateUpdate()
    {
        if (!isSetUp || !followsScroll) return;
        if (MeasureShown() || ViewLength != viewSeen) Fill();
    }

    protected internal override void OnDestroy()
    {
        if (Scroll) Scroll!.Scrolled -= OnScrolled;
    }

    int Axis => Scroll!.Vertical ? 1 : 0;
    RectTransform Content => Scroll!.Content!;
    float ViewLength => (Scroll!.Viewport.OrNull() ?? Scroll.RectTr).Rect.Size[Axis];

    /// <summary>How far the list is scrolled from its beginning.</summary>
    float ViewStart
    {
        get
        {
            var view = Scroll!.Viewport.OrNull() ?? Scroll.RectTr;
            var bounds = RectUtility.BoundsIn(Content, view);
            return Axis == 1 ? bounds.Max.Y - view.Rect.yMax : view.Rect.x - bounds.Min.X;
        }
    }

    /// <summary>Fixes the content at its beginning, so that it doesn't jump when rows come and go.</summary>
    void HoldBeginning()
    {
        var (axis, edge) = (Axis, Axis == 1 ? 1f : 0f);
        var (min, max, pivot, place) = (Content.AnchorMin, Content.AnchorMax, Content.Pivot, Content.AnchoredPosition);
        (min[axis], max[axis], pivot[axis], place[axis]) = (edge, edge, edge, 0);
        (Content.AnchorMin, Content.AnchorMax, Content.Pivot, Content.AnchoredPosition) = (min, max, pivot, place);
    }

    void OnScrolled(Vector2 position)
    {
        if (followsScroll) Fill();
    }

    void OnInserted(int index)
    {
        if (!isSetUp)
        {
            Refresh();
            return;
        }
        places.Insert(index, templateLength);
        foreach (var item in shown)
            if (item.Index >= index)
                item.Index++;
        Fill();
    }

    void OnRemoved(int index)
    {
        if (!isSetUp) return;
        places.RemoveAt(index);
        for (var i = shown.Count - 1; i >= 0; i--)
        {
            if (shown[i].Index == index) Free(i);
            else if (shown[i].Index > index) shown[i].Index--;
        }
        Fill();
    }

    /// <summary>Makes the rows that came into view and frees those that left it, again when new rows change the lengths.</summary>
    void Fill()
    {
        viewSeen = ViewLength;
        SetContentLength();
        for (var round = 0; round < MostRounds; round++)
        {
            var (first, last) = Wanted();
            for (var i = shown.Count - 1; i >= 0; i--)
                if (shown[i].Index < first || shown[i].Index > last)
                    Free(i);
            var changed = false;
            for (var index = first; index <= last; index++) changed |= Show(index, index - first);
            if (!changed) break;
        }
        PlaceShown();
    }

    (int First, int Last) Wanted()
    {
        if (Data.Count == 0) return (0, -1);
        var start = Math.Max(ViewStart, 0);
        return (Math.Max(places.At(start) - 1, 0), Math.Min(places.At(start + viewSeen - 0.01f) + 1, Data.Count - 1));
    }

    /// <summary>Makes the row of an entry unless it is there; true when its length differs from the assumed one.</summary>
    bool Show(int index, int place)
    {
        if (place < shown.Count && shown[place].Index == index) return false;
        var item = cache.Count > 0 ? cache.Pop() : Instantiate(itemTemplate!, Content);
        (item.Index, item.Transform.LocalScale) = (index, itemTemplate!.Transform.LocalScale);
        item.Node.SetActive(true);
        shown.Insert(place, item);
        item.SetData(Data[index]);
        // Rows that fit their content get their final length only in a layout, so it runs at once.
        LayoutUtility.RebuildNow(item.RectTr);
        return places.SetLength(index, LengthOf(item));
    }

    void Free(int place)
    {
        var item = shown[place];
        shown.RemoveAt(place);
        item.Index = -1;
        item.MovedToCache();
        item.Node.SetActive(false);
        cache.Push(item);
    }

    bool MeasureShown()
    {
        var changed = false;
        foreach (var item in shown) changed |= places.SetLength(item.Index, LengthOf(item));
        return changed;
    }

    float LengthOf(TItem item)
    {
        var scale = item.Transform.LocalScale;
        return item.RectTr.Rect.Size[Axis] * (Axis == 1 ? scale.Y : scale.X);
    }

    void PlaceShown()
    {
        SetContentLength();
        foreach (var item in shown)
        {
            var (rect, axis) = (item.RectTr, Axis);
            var (edge, start) = (axis == 1 ? 1f : 0f, places.Start(item.Index));
            var (min, max, place) = (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition);
            var length = places.Length(item.Index);
            (min[axis], max[axis]) = (edge, edge);
            place[axis] = axis == 1 ? -start - length * (1 - rect.Pivot.Y) : start + length * rect.Pivot.X;
            (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition) = (min, max, place);
        }
    }

    void SetContentLength() => Content.SetLength(Axis, places.Total);
}
