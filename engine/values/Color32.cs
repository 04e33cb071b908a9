/*
 * Packs a colour into four bytes and converts it to and from the float Color. Going to bytes
 * clamps and rounds, so parts beyond 0 to 1 are lost, while a byte that goes to float and back
 * stays the same.
 */
namespace Engine;

/// <summary>A colour in bytes, as vertices and pictures store it.</summary>
public struct Color32(byte r, byte g, byte b, byte a = 255) : IEquatable<Color32>
{
    public byte r = r, g = g, b = b, a = a;

    public static implicit operator Color(Color32 c) => new(c.r / 255f, c.g / 255f, c.b / 255f, c.a / 255f);
    public static implicit operator Color32(Color c) => new(ToByte(c.r), ToByte(c.g), ToByte(c.b), ToByte(c.a));
    public static bool operator ==(Color32 x, Color32 y) => x.Equals(y);
    public static bool operator !=(Color32 x, Color32 y) => !x.Equals(y);

    public readonly bool Equals(Color32 other) => r == other.r && g == other.g && b == other.b && a == other.a;
    public override readonly bool Equals(object? other) => other is Color32 color && Equals(color);
    public override readonly int GetHashCode() => r << 24 | g << 16 | b << 8 | a;
    public override readonly string ToString() => $"#{r:x2}{g:x2}{b:x2}{a:x2}";

    /// <summary>
    /// The result has the same type as its source, so the caller must remember which it holds:
    /// doing this twice darkens the colour again.
    /// </summary>
    internal readonly Color32 Premultiplied() => a == 255 ? this : new(Times(r, a), Times(g, a), Times(b, a), a);

    /// <summary>Multiplies two parts of a colour: x * y / 255, rounded.</summary>
    internal static byte Times(byte x, byte y)
    {
        // Adding the product's own upper byte replaces the division by 255: 128 * 128 gives 16512,
        // then 16512 + 64 = 16576, and shifted by 8 that is 64.
        var product = x * y + 128;
        return (byte)(product + (product >> 8) >> 8);
    }

    static byte ToByte(float value) => (byte)(Math.Clamp(value, 0f, 1f) * 255f + 0.5f);
}
