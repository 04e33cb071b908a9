namespace Engine;

/// <summary>Draws the graphics below it in tree order, as one entry of the camera's draw list.</summary>
public sealed class Canvas : UIComponent
{
    public int SortingOrder { get; set; }

    /// <summary>Below another canvas: an entry of its own instead of a part of that one.</summary>
    public bool OverrideSorting { get; set; }
    public string SortingLayerName { get; set; } = "Default";

    /// <summary>Screen pixels for each canvas unit.</summary>
    public float ScaleFactor => throw new NotImplementedException();
    public Canvas Root => throw new NotImplementedException();
    public Camera? Camera { get; set; }

    /// <summary>Calls the listener once, before the next layout.</summary>
    public static void CallBeforeLayout(IRebuildListener listener) => throw new NotImplementedException();
    public static void RebuildNow() => throw new NotImplementedException();
}

public interface IRebuildListener
{
    void OnBeforeLayout();
}
