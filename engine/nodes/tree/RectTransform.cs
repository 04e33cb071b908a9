namespace Engine;

/// <summary>The transform of a node in the interface: a rectangle tied to its parent's by anchors. Always up to date.</summary>
public sealed class RectTransform : Transform
{
    internal RectTransform() { }

    RectData Data => Node.RectData!;

    /// <summary>Where the lower left corner is tied to the parent's rectangle, in fractions of its size.</summary>
    public Vector2 AnchorMin { get => Data.AnchorMin; set => Set(ref Data.AnchorMin, value); }
    public Vector2 AnchorMax { get => Data.AnchorMax; set => Set(ref Data.AnchorMax, value); }

    /// <summary>The point, in fractions of the size, that position, rotation and scale refer to. Changing it moves the rectangle.</summary>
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

    /// <summary>How much larger the rectangle is than the space between its anchors.</summary>
    public Vector2 SizeDelta { get => Data.SizeDelta; set => Set(ref Data.SizeDelta, value); }

    /// <summary>The distance of the lower left corner from its anchor.</summary>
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

    /// <summary>The distance of the upper right corner from its anchor.</summary>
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

    /// <summary>The rectangle in the node's own coordinates, seen from the pivot.</summary>
    public Rect Rect
    {
        get
        {
            var size = Node.RectSize;
            return new(-size * Data.Pivot, size);
        }
    }

    /// <summary>Gives the corners in the world: lower left, upper left, upper right, lower right.</summary>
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

/// <summary>The anchors, pivot, position and size of a rectangle.</summary>
internal sealed class RectData
{
    public Vector2 AnchorMin = new(0.5f), AnchorMax = new(0.5f), Pivot = new(0.5f), AnchoredPosition, SizeDelta = new(100);

    /// <summary>The size as computed from the parent's, valid as long as the node's place is.</summary>
    public Vector2 Size;

    public RectData Copy() => (RectData)MemberwiseClone();
}
