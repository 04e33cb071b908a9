namespace Engine;

/// <summary>Draws a band along points, for lines and trails.</summary>
internal static class Ribbon
{
    // No powers of two, like the pages of pictures (see PictureMemory).
    const int RimColumns = 3, RimRows = 33;

    static Texture2D? softRim;

    /// <summary>Adds the band to the list. The width of a point is that of the whole band, from rim to rim.</summary>
    public static void Add(DrawList list, ReadOnlySpan<RibbonPoint> points, bool closed, Material material, MaterialPropertyBlock? block)
    {
        var pieces = closed ? points.Length : points.Length - 1;
        if (points.Length < 2) return;
        var corners = list.AddQuads(pieces, material.MainTexture ? null : SoftRim, material, block);
        for (var i = 0; i < Math.Min(pieces, corners.Length / 4); i++)
        {
            var (a, b) = (points[i], points[(i + 1) % points.Length]);
            var (sideA, sideB) = (SideAt(points, i, closed), SideAt(points, (i + 1) % points.Length, closed));
            corners[i * 4] = new(a.Position - sideA, a.Color, new(a.Along, 0), new(a.Along, 0));
            corners[i * 4 + 1] = new(a.Position + sideA, a.Color, new(a.Along, 1), new(a.Along, 1));
            corners[i * 4 + 2] = new(b.Position + sideB, b.Color, new(b.Along, 1), new(b.Along, 1));
            corners[i * 4 + 3] = new(b.Position - sideB, b.Color, new(b.Along, 0), new(b.Along, 0));
        }
    }

    /// <summary>A white texture that fades out at both rims of the band, as slanted lines would show steps otherwise.</summary>
    static Texture2D SoftRim
    {
        get
        {
            if (softRim) return softRim!;
            softRim = new Texture2D(RimColumns, RimRows) { Name = "SoftRim", HideFlags = HideFlags.KeepLoaded };
            var pixels = new Color32[RimColumns * RimRows];
            for (var i = 0; i < pixels.Length; i++)
                pixels[i] = new(255, 255, 255, (byte)Math.Min(255, Math.Min(i / RimColumns, RimRows - 1 - i / RimColumns) * 80));
            softRim.SetPixels(pixels);
            return softRim;
        }
    }

    /// <summary>The way from a point to the band's rim, square to the line; longer at a bend, so that the band keeps its width.</summary>
    static Vector2 SideAt(ReadOnlySpan<RibbonPoint> points, int i, bool closed)
    {
        var before = i > 0 ? points[i - 1].Position : closed ? points[^1].Position : points[i].Position;
        var after = i < points.Length - 1 ? points[i + 1].Position : closed ? points[0].Position : points[i].Position;
        var (into, outOf) = (Direction(points[i].Position - before), Direction(after - points[i].Position));
        if (into == Vector2.Zero) into = outOf;
        if (outOf == Vector2.Zero) outOf = into;
        var along = Direction(into + outOf);
        if (along == Vector2.Zero) along = outOf;
        var stretch = 1 / MathF.Max(0.5f, Vector2.Dot(along, outOf));
        return new Vector2(-along.Y, along.X) * (points[i].Width / 2 * stretch);
    }

    static Vector2 Direction(Vector2 way) => way.LengthSquared() < 1e-12f ? Vector2.Zero : Vector2.Normalize(way);
}

/// <summary>A point of a <see cref="Ribbon"/> in the world; its colour is premultiplied.</summary>
internal readonly record struct RibbonPoint(Vector2 Position, float Width, Color32 Color, float Along);
