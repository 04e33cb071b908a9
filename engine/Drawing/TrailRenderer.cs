namespace Engine;

/// <summary>A ribbon behind a moving node. Starts empty whenever the node is activated.</summary>
public sealed class TrailRenderer : Renderer
{
    public float Time { get; set; } = 0.5f;
    public AnimationCurve? Width { get; set; }
    public Gradient? Color { get; set; }
    public override Bounds Bounds => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();
}
