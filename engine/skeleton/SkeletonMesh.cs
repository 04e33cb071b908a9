/*
 * Walks the slots in drawing order and writes their pictures into one mesh. A slot with a clipping
 * attachment draws nothing itself but sets the shape that cuts the pictures after it. AddCut trims
 * a picture with Cut, one edge of the shape at a time. This needs a convex shape with its corners
 * counter-clockwise, as the inside must lie to the left of each edge.
 */
namespace Engine;

/// <summary>Turns what a figure's slots show into triangles, in the figure's own coordinates.</summary>
internal static class SkeletonMesh
{
    public const int MostEdges = 12;

    /// <summary>The most corners of a cut picture: it has four, and each edge of the cutting shape adds at most one.</summary>
    const int MostCorners = MostEdges + 4;

    public static void Build(Skeleton skeleton, Color tint, MeshBuilder mesh)
    {
        ClippingAttachment? clipping = null;
        // One buffer serves all cutting shapes, so a new shape overwrites the one before.
        Span<Vector2> room = stackalloc Vector2[MostEdges];
        scoped ReadOnlySpan<Vector2> shape = default;
        tint.a *= skeleton.Alpha;
        foreach (var slot in skeleton.Slots)
        {
            if (slot.Attachment is ClippingAttachment found) shape = Place(clipping = found, skeleton, room);
            else if (slot.Attachment is PictureAttachment picture)
            {
                Color32 color = slot.Color * tint;
                if (color.a > 0) Add(new(picture, slot.Bone.World), picture.Sprite, color, shape, mesh);
            }
            // Comes after the drawing, so the slot named by Until is still cut. An empty slot ends
            // the shape, too.
            if (clipping?.Until == slot.Index) shape = default;
        }
    }

    /// <summary>Moves the corners of a cutting shape with its bone. They are listed counter-clockwise.</summary>
    static ReadOnlySpan<Vector2> Place(ClippingAttachment clipping, Skeleton skeleton, Span<Vector2> room)
    {
        var shape = room[..clipping.Points.Length];
        var bone = skeleton.Bones[clipping.Bone].World;
        for (var i = 0; i < shape.Length; i++) shape[i] = Vector2.Transform(clipping.Points[i], bone);
        // In a mirrored figure, the corners would go clockwise.
        if (bone.GetDeterminant() < 0) shape.Reverse();
        return shape;
    }

    static void Add(in Corners at, Sprite sprite, Color32 color, ReadOnlySpan<Vector2> shape, MeshBuilder mesh)
    {
        mesh.Texture = sprite.Texture;
        if (shape.Length > 0)
        {
            AddCut(at, sprite, color, shape, mesh);
            return;
        }
        var uv = sprite.UV;
        var first = mesh.Add(at.LowerLeft, color, uv.Min, new(0, 0));
        mesh.Add(at.UpperLeft, color, new(uv.x, uv.yMax), new(0, 1));
        mesh.Add(at.UpperRight, color, uv.Max, new(1, 1));
        mesh.Add(at.LowerRight, color, new(uv.xMax, uv.y), new(1, 0));
        mesh.Triangle(first, first + 1, first + 2);
        mesh.Triangle(first, first + 2, first + 3);
    }

    static void AddCut(in Corners at, Sprite sprite, Color32 color, ReadOnlySpan<Vector2> shape, MeshBuilder mesh)
    {
        Span<Corner> corners = stackalloc Corner[MostCorners];
        corners[0] = new(at.LowerLeft, new(0, 0));
        corners[1] = new(at.UpperLeft, new(0, 1));
        corners[2] = new(at.UpperRight, new(1, 1));
        corners[3] = new(at.LowerRight, new(1, 0));
        var count = 4;
        // The remainder closes the shape: of four corners, the last edge runs from 3 to 0.
        for (var i = 0; i < shape.Length && count > 0; i++) count = Cut(corners, count, shape[i], shape[(i + 1) % shape.Length]);

        var first = mesh.VertexCount;
        // A corner at (0.5, 1) on the picture, with a UV minimum of (0.2, 0) and size of (0.4,
        // 0.5), gets (0.4, 0.5).
        for (var i = 0; i < count; i++) mesh.Add(corners[i].Position, color, sprite.UV.Min + corners[i].OnPicture * sprite.UV.Size, corners[i].OnPicture);
        // A fan suffices because the cut picture stays convex; five corners give 0-1-2, 0-2-3 and
        // 0-3-4.
        for (var i = 2; i < count; i++) mesh.Triangle(first, first + i - 1, first + i);
    }

    /// <summary>Cuts off the part of a shape to the right of a line, and returns how many corners are left.</summary>
    static int Cut(Span<Corner> corners, int count, Vector2 from, Vector2 to)
    {
        var along = to - from;
        // Corners still to be read would be overwritten if the result went straight into the
        // input.
        Span<Corner> kept = stackalloc Corner[MostCorners];
        var keptCount = 0;
        for (var i = 0; i < count; i++)
        {
            var (a, b) = (corners[i], corners[(i + 1) % count]);
            var (sideA, sideB) = (Side(a.Position), Side(b.Position));
            if (sideA >= 0) kept[keptCount++] = a;
            // A corner on the line has side 0, so it is kept above and not added again here.
            if (sideA * sideB < 0)
            {
                // Sides of 3 and -1 put the crossing at 3/4 of the way. The signs differ, so the
                // divisor isn't 0.
                var part = sideA / (sideA - sideB);
                kept[keptCount++] = new(Vector2.Lerp(a.Position, b.Position, part), Vector2.Lerp(a.OnPicture, b.OnPicture, part));
            }
        }
        kept[..keptCount].CopyTo(corners);
        return keptCount;

        // The cross product is positive to the left: for a line from (0, 0) along (1, 0), the
        // point (0, 2) gives 2.
        float Side(Vector2 point) => along.X * (point.Y - from.Y) - along.Y * (point.X - from.X);
    }

    /// <summary>The corners of a picture, moved with its bone.</summary>
    readonly struct Corners(PictureAttachment picture, in Matrix3x2 bone)
    {
        /// <summary>
        /// Edges are directions, so they take the bone's rotation and scale but not its shift,
        /// which LowerLeft already has.
        /// </summary>
        readonly Vector2 up = Vector2.TransformNormal(picture.Up, bone), right = Vector2.TransformNormal(picture.Right, bone);

        public Vector2 LowerLeft { get; } = Vector2.Transform(picture.Corner, bone);
        public Vector2 UpperLeft => LowerLeft + up;
        public Vector2 UpperRight => LowerLeft + up + right;
        public Vector2 LowerRight => LowerLeft + right;
    }

    readonly record struct Corner(Vector2 Position, Vector2 OnPicture);
}
