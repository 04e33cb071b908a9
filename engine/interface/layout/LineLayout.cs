namespace Engine;

/// <summary>Places its children in a row or a column.</summary>
public abstract class LineLayout : LayoutGroup
{
    float scaleSeen;

    public float Spacing { get; set => ChangeLayout(ref field, value); }

    /// <summary>Whether the children get the width that they ask for; otherwise they keep their own.</summary>
    public bool ControlWidth { get; set => ChangeLayout(ref field, value); }
    public bool ControlHeight { get; set => ChangeLayout(ref field, value); }

    /// <summary>Whether the room that is left is shared among the children.</summary>
    public bool ExpandWidth { get; set => ChangeLayout(ref field, value); }
    public bool ExpandHeight { get; set => ChangeLayout(ref field, value); }
    public bool Reverse { get; set => ChangeLayout(ref field, value); }

    /// <summary>Whether the scale of a child counts, so that one that shrinks to nothing closes the gap.</summary>
    public bool ScaleCounts { get; set => ChangeLayout(ref field, value); }

    /// <summary>The axis along which the children stand: 0 for a row, 1 for a column.</summary>
    protected abstract int Way { get; }

    protected internal override void OnLateUpdate()
    {
        if (!ScaleCounts) return;
        var scale = 0f;
        foreach (var child in Children) scale += ScaleOf(child, Way);
        if (scale == scaleSeen) return;
        scaleSeen = scale;
        LayoutUtility.MarkDirty(RectTr);
    }

    protected override void Measure(int axis)
    {
        var (min, preferred, flexible) = (0f, 0f, 0f);
        foreach (var child in Children)
        {
            var size = SizeOf(child, axis);
            var scale = ScaleOf(child, axis);
            if (axis == Way)
            {
                // The gap shrinks with its child, or the row would jump when that child is gone.
                var gap = Spacing * scale;
                (min, preferred, flexible) = (min + size.Min * scale + gap, preferred + size.Preferred * scale + gap, flexible + size.Flexible);
            }
            else (min, preferred, flexible) = (Math.Max(min, size.Min * scale), Math.Max(preferred, size.Preferred * scale), Math.Max(flexible, size.Flexible));
        }
        var last = axis == Way ? LastGap() : 0;
        Ask(axis, min - last + PaddingOf(axis), preferred - last + PaddingOf(axis), flexible);
    }

    protected override void Arrange(int axis)
    {
        if (axis == Way) Line(axis);
        else foreach (var child in Children) Across(child, axis);
    }

    void Line(int axis)
    {
        var room = RectTr.Rect.Size[axis];
        var (min, preferred, flexible) = axis == 0 ? (MinWidth, PreferredWidth, FlexibleWidth) : (MinHeight, PreferredHeight, FlexibleHeight);
        var grown = flexible > 0 && room > preferred;
        // With less room than preferred, all children shrink alike towards their minimum; with more, those grow that are flexible.
        var share = preferred > min ? Math.Clamp((room - min) / (preferred - min), 0, 1) : 1;
        var start = StartOf(axis, (grown ? room : min + (preferred - min) * share) - PaddingOf(axis));
        var controls = Controls(axis);
        for (var i = 0; i < Children.Count; i++)
        {
            var child = Children[Reverse ? Children.Count - 1 - i : i];
            var (size, scale) = (SizeOf(child, axis), ScaleOf(child, axis));
            var length = size.Min + (size.Preferred - size.Min) * share;
            if (grown) length += (room - preferred) * size.Flexible / flexible;
            if (controls) Put(child, axis, start, length, scale);
            else Put(child, axis, start + (length - size.Preferred) * scale * AlignmentShare(axis), -1, scale);
            start += (length + Spacing) * scale;
        }
    }

    void Across(RectTransform child, int axis)
    {
        var (size, scale) = (SizeOf(child, axis), ScaleOf(child, axis));
        var room = RectTr.Rect.Size[axis] - PaddingOf(axis);
        var length = Controls(axis) ? Math.Clamp(room, size.Min, size.Flexible > 0 ? Math.Max(room, size.Min) : Math.Max(size.Preferred, size.Min)) : size.Preferred;
        Put(child, axis, StartOf(axis, length * scale), Controls(axis) ? length : -1, scale);
    }

    bool Controls(int axis) => axis == 0 ? ControlWidth : ControlHeight;
    float ScaleOf(RectTransform child, int axis) => !ScaleCounts ? 1 : axis == 0 ? child.LocalScale.X : child.LocalScale.Y;

    /// <summary>The gap to take off again, since none follows the last child.</summary>
    float LastGap()
    {
        var most = 0f;
        foreach (var child in Children) most = Math.Max(most, ScaleOf(child, Way));
        return Spacing * most;
    }

    (float Min, float Preferred, float Flexible) SizeOf(RectTransform child, int axis)
    {
        var expands = axis == 0 ? ExpandWidth : ExpandHeight;
        if (!Controls(axis))
        {
            var own = child.Rect.Size[axis];
            return (own, own, expands ? 1 : 0);
        }
        var flexible = LayoutUtility.Flexible(child, axis);
        return (LayoutUtility.Min(child, axis), LayoutUtility.Preferred(child, axis), expands ? Math.Max(flexible, 1) : flexible);
    }
}

public sealed class HorizontalLayout : LineLayout
{
    protected override int Way => 0;
}

public sealed class VerticalLayout : LineLayout
{
    protected override int Way => 1;
}
