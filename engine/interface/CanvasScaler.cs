namespace Engine;

/// <summary>Fits the root canvas to the window; as it comes, the canvas is as high as the reference, whatever fits beside.</summary>
public sealed class CanvasScaler : UIComponent
{
    public enum ScaleMode
    {
        /// <summary>Follows the width, the height or something between.</summary>
        Match,

        /// <summary>The whole reference is always in the window.</summary>
        Expand,
    }

    public Vector2 Reference { get; set; } = new(1280, 720);
    public ScaleMode Mode { get; set; }

    /// <summary>0 follows the width, 1 the height.</summary>
    public float Match { get; set; } = 1;

    /// <summary>Width to height. A narrower window expands whatever the mode, so that nothing is cut off at the sides.</summary>
    public float LeastRatio { get; set; }

    internal float FactorFor(float width, float height)
    {
        var (byWidth, byHeight) = (width / Reference.X, height / Reference.Y);
        if (Mode == ScaleMode.Expand || width / height < LeastRatio) return MathF.Min(byWidth, byHeight);
        return MathF.Pow(byWidth, 1 - Match) * MathF.Pow(byHeight, Match);
    }
}
