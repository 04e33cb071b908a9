namespace Engine;

/// <summary>A node under a canvas: a rectangle held by anchors on its parent's. Always up to date when asked.</summary>
public sealed class RectTransform : Transform
{
    public Vector2 AnchorMin { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector2 AnchorMax { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector2 Pivot { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector2 AnchoredPosition { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector2 SizeDelta { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector2 OffsetMin { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector2 OffsetMax { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>In local units, measured from the pivot.</summary>
    public Rect Rect => throw new NotImplementedException();

    /// <summary>Bottom left, top left, top right, bottom right.</summary>
    public void GetWorldCorners(Vector3[] four) => throw new NotImplementedException();
}
