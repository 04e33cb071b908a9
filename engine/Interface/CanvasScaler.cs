namespace Engine;

/// <summary>Fits the root canvas to the window: it is as high as the reference, whatever fits beside.</summary>
public sealed class CanvasScaler : UIComponent
{
    public Vector2 Reference { get; set; } = new(1280, 720);

    /// <summary>Width to height. In a narrower window the canvas is as wide as the reference, so that nothing is cut off at the sides.</summary>
    public float LeastRatio { get; set; }

    internal float FactorFor(float width, float height) =>
        width / height < LeastRatio ? MathF.Min(width / Reference.X, height / Reference.Y) : height / Reference.Y;
}
