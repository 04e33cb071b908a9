namespace Varnok;

/// <summary>Builds flat shapes that each show a part of one picture.</summary>
sealed class FrameMesh
{
    /// <summary>The number of points on each round corner, without its ends.</summary>
    const int DENSITY = 10;

    static readonly Color32 opaque = new(255, 255, 255), clear = new(255, 255, 255, 0);

    readonly List<Vector3> vertices = [];
    readonly List<Color32> colors = [];
    readonly List<Vector2> uvs = [];
    readonly List<int> triangles = [];
    Rect picture;

    /// <param name="pictureArea">The area that the whole picture would cover.</param>
    public void Begin(Rect pictureArea)
    {
        picture = pictureArea;
        vertices.Clear();
        colors.Clear();
        uvs.Clear();
        triangles.Clear();
    }

    public void Fill(Mesh mesh)
    {
        mesh.SetVertices(vertices);
        mesh.SetColors(colors);
        mesh.SetUVs(0, uvs);
        mesh.SetTriangles(triangles);
    }

    /// <summary>Returns the area with a little more at the sides, so that no gap shows when the camera shakes.</summary>
    public static Rect Bled(Rect rect) => Rect.FromMinMax(rect.x - 2, rect.y - 1, rect.xMax + 2, rect.yMax + 1);

    public void AddQuad(Rect rect)
    {
        var first = AddCorners(rect, opaque);
        AddTriangles(first, first + 1, first + 2, first + 2, first + 3, first);
    }

    /// <summary>Adds a frame with round corners, opaque from the outside to the area, then fading out towards the clear part.</summary>
    public void AddFrame(Rect outside, Rect area, Rect clearPart)
    {
        AddCorners(Bled(outside), opaque); // corners 0 to 3
        AddCorners(area, opaque); // corners 4 to 7
        AddCorners(clearPart, clear); // corners 8 to 11
        // Points where the lines of the clear part's sides meet the area, from the lower left upwards, then clockwise.
        Add(area.x, clearPart.y, opaque); // point 12
        Add(area.x, clearPart.yMax, opaque);
        Add(clearPart.x, area.yMax, opaque);
        Add(clearPart.xMax, area.yMax, opaque);
        Add(area.xMax, clearPart.yMax, opaque);
        Add(area.xMax, clearPart.y, opaque);
        Add(clearPart.xMax, area.y, opaque);
        Add(clearPart.x, area.y, opaque); // point 19

        AddTriangles(5, 1, 2, 2, 6, 5, 7, 6, 2, 2, 3, 7, 0, 4, 7, 7, 3, 0, 0, 1, 5, 5, 4, 0);
        AddTriangles(9, 14, 15, 15, 10, 9, 11, 10, 16, 16, 17, 11, 19, 8, 11, 11, 18, 19, 12, 13, 9, 9, 8, 12);
        AddCorner(9, 5, 13, 14);
        AddCorner(10, 6, 15, 16);
        AddCorner(11, 7, 17, 18);
        AddCorner(8, 4, 19, 12);
    }

    /// <summary>Adds a quarter of an ellipse, clockwise: fading from its rim to the origin, opaque from the rim to the corner.</summary>
    void AddCorner(int origin, int corner, int start, int end)
    {
        var middle = vertices[origin];
        var radii = Vector3.Abs(vertices[corner] - middle);
        var from = Vector3.Normalize(vertices[start] - middle);
        var previous = start;
        for (var i = 1; i <= DENSITY + 1; i++)
        {
            var next = end;
            if (i <= DENSITY)
            {
                var (sin, cos) = MathF.SinCos(MathF.PI / 2 * i / (DENSITY + 1));
                next = Add(middle.X + (from.X * cos + from.Y * sin) * radii.X, middle.Y + (from.Y * cos - from.X * sin) * radii.Y, opaque);
            }
            AddTriangles(origin, previous, next, previous, corner, next);
            previous = next;
        }
    }

    void AddTriangles(params ReadOnlySpan<int> corners) => triangles.AddRange(corners);

    /// <summary>Adds the lower left, upper left, upper right and lower right corner, and returns the index of the first.</summary>
    int AddCorners(Rect rect, Color32 color)
    {
        var first = Add(rect.x, rect.y, color);
        Add(rect.x, rect.yMax, color);
        Add(rect.xMax, rect.yMax, color);
        Add(rect.xMax, rect.y, color);
        return first;
    }

    int Add(float x, float y, Color32 color)
    {
        vertices.Add(new(x, y, 0));
        colors.Add(color);
        uvs.Add(new((x - picture.x) / picture.width, (y - picture.y) / picture.height));
        return vertices.Count - 1;
    }
}
