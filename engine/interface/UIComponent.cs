namespace Engine;

/// <summary>The base of all components of the interface; their nodes have rectangles.</summary>
public abstract class UIComponent : ScriptComponent
{
    // NaN differs from every size, so that the first report always comes.
    static readonly Vector2 unreported = new(float.NaN);

    Vector2 reportedSize = unreported, reportedPivot;

    public RectTransform RectTr => (RectTransform)Transform;

    /// <summary>The camera that sees this component, to turn places on the screen into places in the world.</summary>
    internal Camera? SeenBy => (GetComponentInParent<Canvas>()?.Root.Camera).OrNull() ?? Camera.Main;

    /// <summary>Called once after the component is enabled, then whenever its size or pivot has changed.</summary>
    protected internal virtual void OnRectChanged() { }
    protected internal virtual void OnCanvasGroupChanged() { }
    protected internal virtual void OnCanvasHierarchyChanged() { }

    /// <summary>Called when the node is destroyed and its rectangle with it; OnDestroy follows.</summary>
    protected internal virtual void OnRectRemoved() { }

    internal override void SwitchedOn()
    {
        reportedSize = unreported;
        RectChanges.Add(this);
        LayoutUtility.MarkDirty(RectTr);
    }

    internal override void SwitchedOff() => LayoutUtility.MarkDirty(RectTr);
    internal override void ParentsChanged() => CanvasesChanged();

    /// <summary>Sets a value that layouts depend on, and lets them run again when it has changed.</summary>
    protected void ChangeLayout<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsActiveAndEnabled) LayoutUtility.MarkDirty(RectTr);
    }

    /// <summary>Called when another canvas stands above, or the canvas has another scale.</summary>
    internal virtual void CanvasesChanged()
    {
        if (IsLive) Guard.Call(this, static component => component.OnCanvasHierarchyChanged());
    }

    /// <summary>Calls <see cref="OnRectChanged"/> when size or pivot have changed; true when there was another size before.</summary>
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

    /// <summary>Calls all interface components on an active node and below it.</summary>
    internal static void TellSubtree(SceneNode node, Action<UIComponent> call)
    {
        if (!node.ActiveInHierarchy) return;
        for (var i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is UIComponent component)
                Guard.Call(component, call);
        for (var i = 0; i < node.ChildCount; i++) TellSubtree(node.ChildList[i], call);
    }
}
