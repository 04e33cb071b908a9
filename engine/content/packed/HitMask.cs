namespace Engine;

/// <summary>The opaque places of a picture, one bit for a few pixels.</summary>
internal sealed class HitMask(int columns, int rows, byte[] bits)
{
    public int Columns => columns;
    public int Rows => rows;
    public byte[] Bits => bits;

    /// <summary>Whether the picture is opaque at a place, given in fractions of its size from the lower left.</summary>
    public bool IsOpaque(Vector2 place)
    {
        var column = (int)MathF.Floor(place.X * columns);
        var row = (int)MathF.Floor((1 - place.Y) * rows);
        if (column < 0 || row < 0 || column >= columns || row >= rows)
            return false;
        var bit = row * columns + column;
        return (bits[bit >> 3] >> (bit & 7) & 1) != 0;
    }
}
