using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Whether a line runs through all of its points, or each two of them are a line of their own.</summary>
public enum LineType { Continuous, Separate }

/// <summary>How a line looks at its bends: the band follows them, or its pieces only touch.</summary>
public enum LineJoins { Bent, None }

/// <summary>A line through points.</summary>
public sealed class LineRenderer : Renderer
{
    readonly List<Vector3> points = [];
    readonly List<RibbonPoint> band = [];

    public float Width { get; set; } = 0.1f;
    public Color Color { get; set; } = Color.White;
    public LineType Type { get; set; }
    public LineJoins Joins { get; set; }

    /// <summary>Whether a continuous line leads back to its first point.</summary>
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

    /// <summary>Replaces the points, which are given in the node's own coordinates.</summary>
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
        if (Type == LineType.Separate || Joins == LineJoins.None) AddPieces(list);
        else Ribbon.Add(list, CollectionsMarshal.AsSpan(band), Closed, SharedMaterial, Block);
    }

    void AddPieces(DrawList list)
    {
        var step = Type == LineType.Separate ? 2 : 1;
        var end = Closed && step == 1 ? band.Count : band.Count - 1;
        for (var i = 0; i < end; i += step) Ribbon.Add(list, [band[i], band[(i + 1) % band.Count]], closed: false, SharedMaterial, Block);
    }
}
