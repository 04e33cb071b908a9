namespace Engine;

/// <summary>Marks what a layout owns, for an editor that this engine does not have.</summary>
public struct DrivenProperties
{
    public void Add(object driver, RectTransform rect) { }
    public void Clear() { }
}
