namespace Engine;

/// <summary>Scales the root canvas to the window. By default it is as high as the reference, and as wide as the window allows.</summary>
public sealed class CanvasScaler : UIComponent
{
    public enum ScaleMode
    {
        /// <summary>The scale follows the width, the height or something between, by <see cref="CanvasScaler.Match"/>.</summary>
        Match,

        /// <summary>The whole reference size always fits into the window.</summary>
        Expand,
    }

    public Vector2 Reference { get; set; } = new(1280, 720);
    public ScaleMode Mode { get; set; }

    /// <summary>What <see cref="ScaleMode.Match"/> follows: 0 is the width, 1 the height.</summary>
    public float Match { get; set; } = 1;

    /// <summary>The least ratio of width to height. A narrower window shows the whole reference, so that no side is cut off.</summary>
    public float LeastRatio { get; set; }

    internal float FactorFor(float width, float height)
    {
        var (byWidth, byHeight) = (width / Reference.X, height / Reference.Y);
        if (Mode == ScaleMode.Expand || width / height < LeastRatio) return MathF.Min(byWidth, byHeight);
        return MathF.Pow(byWidth, 1 - Match) * MathF.Pow(byHeight, Match);
    }
}
