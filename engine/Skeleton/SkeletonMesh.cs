/*
 * Walks the slots in order and either takes up a clipping shape or adds a picture to the mesh.
 * Place brings a shape into figure space, Add builds a picture's four corners there, and Cut trims
 * them against one edge of the shape after another. Shapes must be convex and run
 * counterclockwise, since each cut keeps only the left side.
 */
namespace Engine;

/// <summary>Turns what the slots show into triangles, in units of the figure.</summary>
internal static class SkeletonMesh
{
    /// <summary>
    /// Sizes the stack buffers; a shape with 13 points would make the slice in Place throw.
    /// </summary>
    public const int MostEdges = 12;

    /// <summary>A picture has four corners, and each edge of a shape that cuts it adds at most one.</summary>
    const int MostCorners = MostEdges + 4;

    public static void Build(Skeleton skeleton, Color tint, MeshBuilder mesh)
    {
        ClippingAttachment? clipping = null;
        Span<Vector2> shape = stackalloc Vector2[MostEdges];
        foreach (var slot in skeleton.Slots)
        {
            if (slot.Attachment is ClippingAttachment found) shape = Place(clipping = found, skeleton, shape);
            else if (slot.Attachment is PictureAttachment picture) Add(picture, slot, tint with { a = tint.a * skeleton.Alpha }, clipping is null ? default : shape, mesh);
            // Tested after the slot is drawn, so the slot named by Until is still clipped.
            if (clipping?.Until == slot.Index) clipping = null;
        }
    }

    static Span<Vector2> Place(ClippingAttachment clipping, Skeleton skeleton, Span<Vector2> room)
    {
        var shape = room[..clipping.Points.Length];
        var bone = skeleton.Bones[clipping.Bone].World;
        for (var i = 0; i < shape.Length; i++) shape[i] = Vector2.Transform(clipping.Points[i], bone);
        // A mirrored figure turns it inside out.
        if (bone.GetDeterminant() < 0) shape.Reverse();
        return shape;
    }

    static void Add(PictureAttachment picture, Slot slot, Color tint, ReadOnlySpan<Vector2> shape, MeshBuilder mesh)
    {
        Color32 color = slot.Color * tint;
        if (color.a == 0) return;
        var sprite = picture.Sprite;
        var bone = slot.Bone.World;
        Span<Corner> corners = stackalloc Corner[MostCorners];
        // The corner is a point and moves with the bone; right and up are directions, so they
        // leave out its translation.
        var (origin, right, up) = (Vector2.Transform(picture.Corner, bone), Vector2.TransformNormal(picture.Right, bone), Vector2.TransformNormal(picture.Up, bone));
        corners[0] = new(origin, new(0, 0));
        corners[1] = new(origin + up, new(0, 1));
        corners[2] = new(origin + up + right, new(1, 1));
        corners[3] = new(origin + right, new(1, 0));
        var count = 4;
        // The remainder closes the shape: with 12 points, edge 11 runs from point 11 to point 0.
        // An empty shape leaves the picture whole.
        for (var i = 0; i < shape.Length && count > 0; i++) count = Cut(corners, count, shape[i], shape[(i + 1) % shape.Length]);
        if (count < 3) return;

        mesh.Texture = sprite.Texture;
        var first = mesh.VertexCount;
        for (var i = 0; i < count; i++) mesh.Add(corners[i].Position, color, sprite.UV.Min + corners[i].OnPicture * sprite.UV.Size, corners[i].OnPicture);
        // A fan around the first corner, which works because the cut picture stays convex: five
        // corners give 0-1-2, 0-2-3 and 0-3-4.
        for (var i = 2; i < count; i++) mesh.Triangle(first, first + i - 1, first + i);
    }

    /// <summary>Keeps what lies to the left of a line.</summary>
    static int Cut(Span<Corner> corners, int count, Vector2 from, Vector2 to)
    {
        var along = to - from;
        Span<Corner> kept = stackalloc Corner[MostCorners];
        var keptCount = 0;
        for (var i = 0; i < count; i++)
        {
            var (a, b) = (corners[i], corners[(i + 1) % count]);
            var (sideA, sideB) = (Side(a.Position), Side(b.Position));
            if (sideA >= 0) kept[keptCount++] = a;
            // Only a true crossing adds a corner. A corner on the line has side 0 and is already
            // kept above, so it is not doubled, and the division below cannot meet zero.
            if (sideA * sideB < 0)
            {
                // Share of the way from a to b: sides 3 and -1 give 3 / 4, so the new corner lies
                // three quarters along.
                var part = sideA / (sideA - sideB);
                kept[keptCount++] = new(Vector2.Lerp(a.Position, b.Position, part), Vector2.Lerp(a.OnPicture, b.OnPicture, part));
            }
        }
        // Copied back only now, because the loop still reads the old corners.
        kept[..keptCount].CopyTo(corners);
        return keptCount;

        // Positive to the left of the line: from (0, 0) to (1, 0), the point (0, 2) gives 2.
        float Side(Vector2 point) => along.X * (point.Y - from.Y) - along.Y * (point.X - from.X);
    }

    readonly record struct Corner(Vector2 Position, Vector2 OnPicture);
}
