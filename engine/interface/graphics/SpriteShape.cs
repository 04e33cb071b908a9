namespace Engine;

/// <summary>Lays a sprite over a rectangle: stretched, with fixed corners, repeated or partly filled. No sprite is plain colour.</summary>
internal readonly ref struct SpriteShape
{
    /// <summary>The most pieces of a repeated picture: a tiny one on a huge rectangle stops there, beyond what any screen needs.</summary>
    const int MostPieces = 4096;

    static readonly Rect whole = new(0, 0, 1, 1);

    readonly MeshBuilder mesh;
    readonly Sprite? sprite;
    readonly Color32 color;
    readonly Rect uv;
    readonly Vector2 size;

    public SpriteShape(MeshBuilder mesh, Sprite? sprite, Color32 color)
    {
        (this.mesh, this.sprite, this.color) = (mesh, sprite, color);
        (uv, size) = sprite is null ? (whole, default) : (sprite.UV, sprite.Rect.Size);
        mesh.Texture = sprite?.Texture;
    }

    /// <summary>The largest rectangle in the middle of another that keeps the picture's proportions.</summary>
    public Rect Fit(Rect rect)
    {
        if (size.X <= 0 || size.Y <= 0) return rect;
        var fitted = size * MathF.Min(rect.width / size.X, rect.height / size.Y);
        return new(rect.Center - fitted / 2, fitted);
    }

    public void Simple(Rect rect) => Piece(rect, whole);

    public void Sliced(Rect rect, bool? tileEdges)
    {
        if (sprite is null || sprite.Border == default)
        {
            Simple(rect);
            return;
        }
        var tiled = tileEdges ?? sprite.TileEdges;
        var border = BorderWithin(rect);
        Span<float> x = [rect.x, rect.x + border.X, rect.xMax - border.Z, rect.xMax];
        Span<float> y = [rect.y, rect.y + border.Y, rect.yMax - border.W, rect.yMax];
        Span<float> u = [0, sprite.Border.X / size.X, 1 - sprite.Border.Z / size.X, 1];
        Span<float> v = [0, sprite.Border.Y / size.Y, 1 - sprite.Border.W / size.Y, 1];
        if (!tiled && HasRoom(x, u, size.X) && HasRoom(y, v, size.Y))
        {
            SharedCorners(x, y, u, v);
            return;
        }
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
            {
                var place = Rect.FromMinMax(x[column], y[row], x[column + 1], y[row + 1]);
                var part = Rect.FromMinMax(u[column], v[row], u[column + 1], v[row + 1]);
                if (place.width <= 0 || place.height <= 0 || part.width <= 0 || part.height <= 0) continue;
                // Edges with a seam would smear when stretched, so they are repeated; the middle has no seam.
                var across = tiled && row != 1 && column == 1 ? WholePieces(place.width, part.width * size.X) : 1;
                var up = tiled && column != 1 && row == 1 ? WholePieces(place.height, part.height * size.Y) : 1;
                if (!tiled) part = Unshrunk(place, part, column == 1, row == 1);
                Repeat(place, part, across, up);
            }
    }

    /// <summary>Adds the nine pieces of the usual case, where they meet in sixteen shared corners.</summary>
    void SharedCorners(ReadOnlySpan<float> x, ReadOnlySpan<float> y, ReadOnlySpan<float> u, ReadOnlySpan<float> v)
    {
        var first = mesh.VertexCount;
        for (var i = 0; i < 16; i++)
        {
            var part = new Vector2(u[i % 4], v[i / 4]);
            mesh.Add(new(x[i % 4], y[i / 4]), color, uv.Min + uv.Size * part, part);
        }
        for (var i = 0; i < 9; i++)
        {
            var (column, row) = (i % 3, i / 3);
            if (x[column + 1] <= x[column] || y[row + 1] <= y[row]) continue;
            var corner = first + row * 4 + column;
            mesh.Triangle(corner, corner + 4, corner + 5);
            mesh.Triangle(corner, corner + 5, corner + 1);
        }
    }

    static bool HasRoom(ReadOnlySpan<float> places, ReadOnlySpan<float> parts, float size)
    {
        var room = places[2] - places[1];
        return room <= 0 || room >= (parts[2] - parts[1]) * size;
    }

    /// <summary>Repeats the picture from the lower left, cut off at the right and at the top; its borders stay at the edges.</summary>
    public void Tiled(Rect rect)
    {
        if (sprite is null || size.X <= 0 || size.Y <= 0)
        {
            Simple(rect);
            return;
        }
        var border = sprite.Border;
        if (border == default && sprite.Texture is { Wrap: WrapMode.Repeat } && uv == whole)
        {
            var times = rect.Size / size;
            mesh.Quad(rect, new Rect(Vector2.Zero, times), color, new Rect(Vector2.Zero, times));
            return;
        }
        var held = BorderWithin(rect);
        var inner = Rect.FromMinMax(rect.x + held.X, rect.y + held.Y, rect.xMax - held.Z, rect.yMax - held.W);
        var part = Rect.FromMinMax(border.X / size.X, border.Y / size.Y, 1 - border.Z / size.X, 1 - border.W / size.Y);
        Cover(inner, part);
        if (border == default) return;
        Cover(new(inner.x, rect.y, inner.width, held.Y), new(part.x, 0, part.width, part.y));
        Cover(new(inner.x, inner.yMax, inner.width, held.W), new(part.x, part.yMax, part.width, 1 - part.yMax));
        Cover(new(rect.x, inner.y, held.X, inner.height), new(0, part.y, part.x, part.height));
        Cover(new(inner.xMax, inner.y, held.Z, inner.height), new(part.xMax, part.y, 1 - part.xMax, part.height));
        Piece(new(rect.x, rect.y, held.X, held.Y), new(0, 0, part.x, part.y));
        Piece(new(inner.xMax, rect.y, held.Z, held.Y), new(part.xMax, 0, 1 - part.xMax, part.y));
        Piece(new(rect.x, inner.yMax, held.X, held.W), new(0, part.yMax, part.x, 1 - part.yMax));
        Piece(new(inner.xMax, inner.yMax, held.Z, held.W), new(part.xMax, part.yMax, 1 - part.xMax, 1 - part.yMax));
    }

    public void Filled(Rect rect, FillMethod method, float amount, bool reversed)
    {
        if (amount <= 0) return;
        if (amount >= 1)
        {
            Simple(rect);
            return;
        }
        var rest = reversed ? 1 - amount : 0;
        switch (method)
        {
            case FillMethod.Horizontal:
                Piece(new(rect.x + rect.width * rest, rect.y, rect.width * amount, rect.height), new(rest, 0, amount, 1));
                break;
            case FillMethod.Vertical:
                Piece(new(rect.x, rect.y + rect.height * rest, rect.width, rect.height * amount), new(0, rest, 1, amount));
                break;
            default:
                Radial(rect, amount, reversed);
                break;
        }
    }

    /// <summary>Fills clockwise from the top, like a clock's hand that sweeps over the picture from corner to corner.</summary>
    void Radial(Rect rect, float amount, bool reversed)
    {
        ReadOnlySpan<float> corners = [0.125f, 0.375f, 0.625f, 0.875f];
        var middle = Corner(rect, new(0.5f));
        var last = Corner(rect, OnEdge(0, reversed));
        foreach (var corner in corners)
        {
            if (corner >= amount) break;
            var next = Corner(rect, OnEdge(corner, reversed));
            mesh.Triangle(middle, last, next);
            last = next;
        }
        mesh.Triangle(middle, last, Corner(rect, OnEdge(amount, reversed)));
    }

    /// <summary>Where the hand of a radial filling meets the rectangle's edge, in fractions of the rectangle.</summary>
    static Vector2 OnEdge(float turn, bool reversed)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        if (reversed) sin = -sin;
        return new Vector2(0.5f) + new Vector2(sin, cos) / MathF.Max(MathF.Abs(sin), MathF.Abs(cos)) / 2;
    }

    int Corner(Rect rect, Vector2 fraction) => mesh.Add(rect.Min + rect.Size * fraction, color, uv.Min + uv.Size * fraction, fraction);

    /// <summary>The widths of the borders. They keep their size while there is room for both, and else shrink together.</summary>
    Vector4 BorderWithin(Rect rect)
    {
        var border = sprite!.Border;
        var (across, up) = (border.X + border.Z, border.Y + border.W);
        if (across > rect.width) (border.X, border.Z) = (border.X * rect.width / across, border.Z * rect.width / across);
        if (up > rect.height) (border.Y, border.W) = (border.Y * rect.height / up, border.W * rect.height / up);
        return border;
    }

    /// <summary>Cuts a middle piece that has little room. Squeezed, it would be blurred, and its rim not meet the corners'.</summary>
    Rect Unshrunk(Rect place, Rect part, bool across, bool up)
    {
        var shown = Vector2.Min(part.Size, place.Size / size);
        if (!across) shown.X = part.width;
        if (!up) shown.Y = part.height;
        return new(part.Center - shown / 2, shown);
    }

    static int WholePieces(float length, float piece) => Math.Clamp((int)MathF.Round(length / piece), 1, MostPieces);

    void Repeat(Rect place, Rect part, int across, int up)
    {
        var step = new Vector2(place.width / across, place.height / up);
        for (var row = 0; row < up; row++)
            for (var column = 0; column < across; column++)
                Piece(new(place.Min + step * new Vector2(column, row), step), part);
    }

    void Cover(Rect place, Rect part)
    {
        var piece = part.Size * size;
        if (place.width <= 0 || place.height <= 0 || piece.X <= 0 || piece.Y <= 0) return;
        var pieces = 0;
        for (var y = 0f; y < place.height && pieces < MostPieces; y += piece.Y)
            for (var x = 0f; x < place.width && pieces < MostPieces; x += piece.X, pieces++)
            {
                var shown = Vector2.Min(piece, place.Size - new Vector2(x, y));
                Piece(new(place.Min + new Vector2(x, y), shown), new(part.Min, part.Size * (shown / piece)));
            }
    }

    void Piece(Rect place, Rect part)
    {
        if (place.width <= 0 || place.height <= 0) return;
        mesh.Quad(place, new(uv.Min + uv.Size * part.Min, uv.Size * part.Size), color, part);
    }
}
