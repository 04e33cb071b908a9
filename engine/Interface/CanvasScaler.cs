namespace Engine;

public enum ScaleMode { Match, Expand }

/// <summary>Fits the root canvas to the window.</summary>
public sealed class CanvasScaler : UIComponent
{
    public Vector2 Reference { get; set; } = new(1280, 720);
    public ScaleMode Mode { get; set; }

    /// <summary>0 follows the width, 1 the height.</summary>
    public float Match { get; set; } = 1;

    internal float FactorFor(float width, float height)
    {
        var (x, y) = (width / Reference.X, height / Reference.Y);
        // Between both the middle of twice as wide and half as high is neither: hence powers.
        return Mode == ScaleMode.Expand ? MathF.Min(x, y) : MathF.Pow(x, 1 - Match) * MathF.Pow(y, Match);
    }
}
