namespace Engine;

/// <summary>A node under a canvas: a rectangle held by anchors on its parent's. Always up to date when asked.</summary>
public sealed class RectTransform : Transform
{
    internal RectTransform() { }

    RectData Data => Node.RectData!;

    /// <summary>Where the lower left corner is held, as a fraction of the parent's rectangle.</summary>
    public Vector2 AnchorMin { get => Data.AnchorMin; set => Set(ref Data.AnchorMin, value); }
    public Vector2 AnchorMax { get => Data.AnchorMax; set => Set(ref Data.AnchorMax, value); }

    /// <summary>The point that position, turn and scale go by. Changing it does not correct the position.</summary>
    public Vector2 Pivot { get => Data.Pivot; set => Set(ref Data.Pivot, value); }
    public Vector2 AnchoredPosition
    {
        get => Data.AnchoredPosition;
        set
        {
            if (Data.AnchoredPosition == value) return;
            Data.AnchoredPosition = value;
            Node.MarkPlace();
        }
    }

    /// <summary>How much larger the rectangle is than the room between its anchors.</summary>
    public Vector2 SizeDelta { get => Data.SizeDelta; set => Set(ref Data.SizeDelta, value); }

    /// <summary>The lower left corner, measured from its anchor.</summary>
    public Vector2 OffsetMin
    {
        get => Data.AnchoredPosition - Data.SizeDelta * Data.Pivot;
        set
        {
            var change = value - OffsetMin;
            AnchoredPosition += change * (Vector2.One - Data.Pivot);
            SizeDelta -= change;
        }
    }

    /// <summary>The upper right corner, measured from its anchor.</summary>
    public Vector2 OffsetMax
    {
        get => Data.AnchoredPosition + Data.SizeDelta * (Vector2.One - Data.Pivot);
        set
        {
            var change = value - OffsetMax;
            AnchoredPosition += change * Data.Pivot;
            SizeDelta += change;
        }
    }

    /// <summary>In local units, measured from the pivot.</summary>
    public Rect Rect
    {
        get
        {
            var size = Node.RectSize;
            return new(-size * Data.Pivot, size);
        }
    }

    /// <summary>Bottom left, top left, top right, bottom right.</summary>
    public void GetWorldCorners(Vector3[] four)
    {
        var rect = Rect;
        var place = Node.ToWorld;
        four[0] = Vector3.Transform(new Vector3(rect.x, rect.y, 0), place);
        four[1] = Vector3.Transform(new Vector3(rect.x, rect.yMax, 0), place);
        four[2] = Vector3.Transform(new Vector3(rect.xMax, rect.yMax, 0), place);
        four[3] = Vector3.Transform(new Vector3(rect.xMax, rect.y, 0), place);
    }

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        Node.MarkRect();
    }
}

/// <summary>How a rectangle is held by its parent's.</summary>
internal sealed class RectData
{
    public Vector2 AnchorMin = new(0.5f), AnchorMax = new(0.5f), Pivot = new(0.5f), AnchoredPosition, SizeDelta = new(100);

    /// <summary>Worked out from the parent; holds while the node's place does.</summary>
    public Vector2 Size;

    public RectData Copy() => (RectData)MemberwiseClone();
}
