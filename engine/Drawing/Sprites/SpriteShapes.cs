/*
 * Turns a sprite and a target rectangle into quads on a MeshBuilder, as one stretched picture,
 * nine slices or a grid of tiles. Each public method sets the builder's texture before it adds
 * quads, since that texture applies to what comes next. Sliced sends its cells through Repeat, and
 * both Repeat and Tiled end in AddPart, which maps a fraction of the picture to its place on the
 * texture.
 */
namespace Engine;

/// <summary>Meshes for pictures that are larger than themselves; shared by sprites in the world and images of the interface.</summary>
internal static class SpriteShapes
{
    const int MostTiles = 64;

    public static void Simple(MeshBuilder mesh, Sprite sprite, Rect place, Color32 color)
    {
        mesh.Texture = sprite.Texture;
        mesh.Quad(place, sprite.UV, color);
    }

    /// <summary>Keeps the corners and gives the rest to edges and middle. The scale is units for each authored pixel.</summary>
    public static void Sliced(MeshBuilder mesh, Sprite sprite, Rect place, Color32 color, float scale, bool tileEdges, bool withMiddle = true)
    {
        mesh.Texture = sprite.Texture;
        var (border, size) = (sprite.Border, sprite.Rect.Size);
        if (border == Vector4.Zero)
        {
            mesh.Quad(place, sprite.UV, color);
            return;
        }

        // Too small for its corners: they shrink together.
        var horizontal = Math.Min(1, place.width / MathF.Max((border.X + border.Z) * scale, 1e-6f));
        var vertical = Math.Min(1, place.height / MathF.Max((border.Y + border.W) * scale, 1e-6f));
        // The smaller factor serves both directions, so corners keep their proportions.
        var corner = Math.Min(horizontal, vertical) * scale;

        Span<float> x = [place.x, place.x + border.X * corner, place.xMax - border.Z * corner, place.xMax];
        Span<float> y = [place.y, place.y + border.Y * corner, place.yMax - border.W * corner, place.yMax];
        Span<float> u = [0, border.X / size.X, 1 - border.Z / size.X, 1];
        Span<float> v = [0, border.Y / size.Y, 1 - border.W / size.Y, 1];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
            {
                if (row == 1 && column == 1 && !withMiddle) continue;
                var cell = Rect.FromMinMax(x[column], y[row], x[column + 1], y[row + 1]);
                // Drops slices without a border and a middle that the corners have used up.
                if (cell.width <= 0 || cell.height <= 0) continue;
                var part = Rect.FromMinMax(u[column], v[row], u[column + 1], v[row + 1]);
                // Only top and bottom edges repeat across, only left and right ones along; corners
                // and middle stretch. The tile length is the authored middle at the scale of the
                // corners.
                var across = tileEdges && column == 1 && row != 1 ? WholeTiles(cell.width, part.width * size.X * corner) : 1;
                var along = tileEdges && row == 1 && column != 1 ? WholeTiles(cell.height, part.height * size.Y * corner) : 1;
                Repeat(mesh, sprite, cell, part, color, across, along);
            }
    }

    /// <summary>Repeats the picture from the lower left and cuts the last ones off.</summary>
    public static void Tiled(MeshBuilder mesh, Sprite sprite, Rect place, Color32 color, float scale)
    {
        mesh.Texture = sprite.Texture;
        var tile = sprite.Rect.Size * scale;
        if (tile.X <= 0 || tile.Y <= 0) return;
        // Caps the tiles at 64 each way by enlarging them: a place 100 wide with tiles of 1 gets
        // tiles of 1.5625.
        tile = Vector2.Max(tile, place.Size / MostTiles);
        // The small tolerance stops rounding in the running sum from adding a sliver at the far
        // edge.
        for (var y = place.y; y < place.yMax - 1e-4f; y += tile.Y)
            for (var x = place.x; x < place.xMax - 1e-4f; x += tile.X)
            {
                // In a width of 25 with tiles of 10, the third is 5 wide and shows the left half
                // of the picture.
                var (width, height) = (Math.Min(tile.X, place.xMax - x), Math.Min(tile.Y, place.yMax - y));
                AddPart(mesh, sprite, new(x, y, width, height), new(0, 0, width / tile.X, height / tile.Y), color);
            }
    }

    /// <summary>So many that each keeps about its own length, and never a cut one.</summary>
    static int WholeTiles(float length, float tile) => tile <= 0 ? 1 : Math.Clamp((int)MathF.Round(length / tile), 1, MostTiles);

    static void Repeat(MeshBuilder mesh, Sprite sprite, Rect cell, Rect part, Color32 color, int across, int along)
    {
        var size = new Vector2(cell.width / across, cell.height / along);
        for (var row = 0; row < along; row++)
            for (var column = 0; column < across; column++)
                AddPart(mesh, sprite, new(cell.x + column * size.X, cell.y + row * size.Y, size.X, size.Y), part, color);
    }

    /// <summary>
    /// The part is in fractions of the picture and also goes along unscaled, as the quad's last
    /// argument.
    /// </summary>
    static void AddPart(MeshBuilder mesh, Sprite sprite, Rect place, Rect part, Color32 color)
    {
        var uv = sprite.UV;
        mesh.Quad(place, new(uv.x + part.x * uv.width, uv.y + part.y * uv.height, part.width * uv.width, part.height * uv.height), color, part);
    }
}
