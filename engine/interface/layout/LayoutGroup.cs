namespace Engine;

public enum Corner { UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight }

/// <summary>The base of all layouts, which place their children in rows, columns or grids.</summary>
public abstract class LayoutGroup : UIComponent, ILayoutItem, ILayoutDriver
{
    static readonly List<LayoutGroup> active = [];
    static int seenTree;

    readonly List<RectTransform> children = [];
    readonly float[] min = new float[2], preferred = new float[2], flexible = new float[2];
    int arranged;

    /// <summary>The space inside the edges: left, bottom, right, top.</summary>
    public Vector4 Padding { get; set => ChangeLayout(ref field, value); }
    public Corner Alignment { get; set => ChangeLayout(ref field, value); }

    public float MinWidth => min[0];
    public float PreferredWidth => preferred[0];
    public float FlexibleWidth => flexible[0];
    public float MinHeight => min[1];
    public float PreferredHeight => preferred[1];
    public float FlexibleHeight => flexible[1];
    public int LayoutPriority => 0;

    public virtual void CalculateHorizontal()
    {
        ListChildren();
        Measure(0);
    }

    public virtual void CalculateVertical() => Measure(1);
    public virtual void SetHorizontal() => Arrange(0);
    public virtual void SetVertical() => Arrange(1);

    /// <summary>Marks the layouts whose children came, went or changed places since the last call.</summary>
    internal static void FindChangedChildren()
    {
        if (seenTree == SceneNode.TreeChanges) return;
        seenTree = SceneNode.TreeChanges;
        foreach (var group in active)
            if (group.arranged != group.ListChildren())
                LayoutUtility.MarkDirty(group.RectTr);
    }

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        active.Add(this);
    }

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        active.Remove(this);
    }

    protected List<RectTransform> Children => children;

    /// <summary>Works out the room that the children need along an axis, and reports it with <see cref="Ask"/>.</summary>
    protected abstract void Measure(int axis);

    /// <summary>Sets the places of the children along an axis.</summary>
    protected abstract void Arrange(int axis);

    protected void Ask(int axis, float min, float preferred, float flexible) =>
        (this.min[axis], this.preferred[axis], this.flexible[axis]) = (min, Math.Max(min, preferred), flexible);

    /// <summary>The padding on both sides together, along an axis.</summary>
    protected float PaddingOf(int axis) => axis == 0 ? Padding.X + Padding.Z : Padding.Y + Padding.W;

    /// <summary>How far the content begins from the left or top edge, for the length that it needs.</summary>
    protected float StartOf(int axis, float needed)
    {
        var free = RectTr.Rect.Size[axis] - PaddingOf(axis) - needed;
        return (axis == 0 ? Padding.X : Padding.W) + free * AlignmentShare(axis);
    }

    /// <summary>How much of the free room lies before the content: 0, 0.5 or 1.</summary>
    protected float AlignmentShare(int axis) => (axis == 0 ? (int)Alignment % 3 : (int)Alignment / 3) / 2f;

    /// <summary>Places a child at a distance from the left or top edge. With a size below 0 the child keeps its own.</summary>
    protected static void Put(RectTransform child, int axis, float start, float size = -1, float scale = 1)
    {
        var edge = axis == 0 ? 0f : 1f;
        // The size is read first, since other anchors would change it.
        var length = size >= 0 ? size : child.Rect.Size[axis];
        var (anchorMin, anchorMax, delta, place) = (child.AnchorMin, child.AnchorMax, child.SizeDelta, child.AnchoredPosition);
        (anchorMin[axis], anchorMax[axis], delta[axis]) = (edge, edge, length);
        place[axis] = axis == 0 ? start + length * child.Pivot.X * scale : -start - length * (1 - child.Pivot.Y) * scale;
        (child.AnchorMin, child.AnchorMax, child.SizeDelta, child.AnchoredPosition) = (anchorMin, anchorMax, delta, place);
    }

    int ListChildren()
    {
        children.Clear();
        var seen = new HashCode();
        foreach (var node in Node.ChildList)
        {
            if (!node.ActiveSelf || node.Transform is not RectTransform rect || LayoutUtility.IsIgnored(node)) continue;
            children.Add(rect);
            seen.Add(node.GetHashCode());
        }
        return arranged = seen.ToHashCode();
    }
}
