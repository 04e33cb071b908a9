namespace Engine;

/// <summary>A component of the interface; its node has a rectangle.</summary>
public abstract class UIComponent : ScriptComponent
{
    public RectTransform RectTr => throw new NotImplementedException();

    /// <summary>Once after enabling, then whenever the size really differs.</summary>
    protected internal virtual void OnRectChanged() { }
    protected internal virtual void OnCanvasGroupChanged() { }
    protected internal virtual void OnCanvasHierarchyChanged() { }
    protected internal virtual void OnRectRemoved() { }
}
