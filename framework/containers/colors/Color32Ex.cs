namespace Quorin;

/// <summary>Creates byte colours from numbers; only the lowest eight bits of each channel count.</summary>
public static class Color32Ex
{
    public static Color32 FromInt(int r, int g, int b, int a = 255) => new((byte)r, (byte)g, (byte)b, (byte)a);

    public static Color32 FromUIntARGB(uint value) =>
        new((byte)(value >> 16), (byte)(value >> 8), (byte)value, (byte)(value >> 24));

    public static Color32 FromUIntRGBA(uint value) =>
        new((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);

    /// <summary>Creates a colour from channels between 0 and 1. Fractions are cut off, so that 0.5 becomes 127.</summary>
    public static Color32 FromFloat(float r, float g, float b, float a) =>
        new((byte)(uint)(r * 255), (byte)(uint)(g * 255), (byte)(uint)(b * 255), (byte)(uint)(a * 255));

    public static bool Equals(Color32 lhs, Color32 rhs) => lhs == rhs;
}
