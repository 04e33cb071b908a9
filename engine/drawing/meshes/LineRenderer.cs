using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A line through points.</summary>
public sealed class LineRenderer : Renderer
{
    readonly List<Vector3> points = [];
    readonly List<RibbonPoint> band = [];

    public float Width { get; set; } = 0.1f;
    public Color Color { get; set; } = Color.White;
    public bool Closed { get; set; }

    public override Bounds Bounds
    {
        get
        {
            var place = Node.ToWorld;
            if (points.Count == 0) return new(place.Translation, default);
            var around = new Bounds(Vector3.Transform(points[0], place), default);
            foreach (var point in points) around.Encapsulate(Vector3.Transform(point, place));
            return new(around.Center, around.Size + new Vector3(Width, Width, 0));
        }
    }

    /// <summary>Seen from this node.</summary>
    public void SetPoints(List<Vector3> points)
    {
        this.points.Clear();
        this.points.AddRange(points);
    }

    private protected override void AddTo(DrawList list)
    {
        band.Clear();
        ref readonly var place = ref Node.ToWorld;
        var width = Width * new Vector2(place.M21, place.M22).Length();
        var color = ((Color32)Color).Premultiplied();
        for (var i = 0; i < points.Count; i++)
        {
            var position = Vector3.Transform(points[i], place);
            band.Add(new(new(position.X, position.Y), width, color, (float)i / Math.Max(1, points.Count - 1)));
        }
        Ribbon.Add(list, CollectionsMarshal.AsSpan(band), Closed, SharedMaterial, Block);
    }
}
