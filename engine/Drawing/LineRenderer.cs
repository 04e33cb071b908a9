/*
 * Declares a line through a list of points, which is 0.1 wide, white and open unless set
 * otherwise.
 */
namespace Engine;

/// <summary>A line through points.</summary>
public sealed class LineRenderer : Renderer
{
    public float Width { get; set; } = 0.1f;
    public Color Color { get; set; } = Color.White;
    public bool Closed { get; set; }
    public override Bounds Bounds => throw new NotImplementedException();

    public void SetPoints(List<Vector3> points) => throw new NotImplementedException();
}
