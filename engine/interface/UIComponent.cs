namespace Engine;

/// <summary>A component of the interface; its node has a rectangle.</summary>
public abstract class UIComponent : ScriptComponent
{
    // Not a number differs from every size, so the first report always comes.
    static readonly Vector2 unreported = new(float.NaN);

    Vector2 reportedSize = unreported, reportedPivot;

    public RectTransform RectTr => (RectTransform)Transform;

    /// <summary>The camera through whose eyes places on the screen lead here.</summary>
    internal Camera? SeenBy => (GetComponentInParent<Canvas>()?.Root.Camera).OrNull() ?? Camera.Main;

    /// <summary>Comes once after enabling, then whenever the size really differs.</summary>
    protected internal virtual void OnRectChanged() { }
    protected internal virtual void OnCanvasGroupChanged() { }
    protected internal virtual void OnCanvasHierarchyChanged() { }

    /// <summary>The node goes, and its rectangle with it; OnDestroy follows.</summary>
    protected internal virtual void OnRectRemoved() { }

    internal override void SwitchedOn()
    {
        reportedSize = unreported;
        RectChanges.Add(this);
        LayoutUtility.MarkDirty(RectTr);
    }

    internal override void SwitchedOff() => LayoutUtility.MarkDirty(RectTr);
    internal override void ParentsChanged() => CanvasesChanged();

    /// <summary>Sets a value that layouts go by.</summary>
    protected void ChangeLayout<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsActiveAndEnabled) LayoutUtility.MarkDirty(RectTr);
    }

    /// <summary>Another canvas above, or one of another scale.</summary>
    internal virtual void CanvasesChanged()
    {
        if (IsLive) Guard.Call(this, static component => component.OnCanvasHierarchyChanged());
    }

    /// <summary>Raises <see cref="OnRectChanged"/> when size or pivot is another than last time; true when it had another size before.</summary>
    internal bool ReportRect()
    {
        var size = RectTr.Rect.Size;
        if (size == reportedSize && RectTr.Pivot == reportedPivot) return false;
        var isResized = size != reportedSize && !float.IsNaN(reportedSize.X);
        reportedSize = size;
        reportedPivot = RectTr.Pivot;
        Guard.Call(this, static component => component.OnRectChanged());
        return isResized;
    }

    /// <summary>Tells all interface components on an active node and below.</summary>
    internal static void TellSubtree(SceneNode node, Action<UIComponent> call)
    {
        if (!node.ActiveInHierarchy) return;
        for (var i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is UIComponent component)
                Guard.Call(component, call);
        for (var i = 0; i < node.ChildCount; i++) TellSubtree(node.ChildList[i], call);
    }
}
