namespace Engine;

public enum ScaleMode { Match, Expand }

/// <summary>Fits the root canvas to the window.</summary>
public sealed class CanvasScaler : UIComponent
{
    public Vector2 Reference { get; set; } = new(1280, 720);
    public ScaleMode Mode { get; set; }

    /// <summary>0 follows the width, 1 the height.</summary>
    public float Match { get; set; } = 1;
}
