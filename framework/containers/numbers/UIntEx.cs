using System.Globalization;

namespace Quorin;

/// <summary>Builds unsigned integers from bytes or hexadecimal text.</summary>
public static class UIntEx
{
    public static uint FromByte(byte b3, byte b2, byte b1, byte b0) => (uint)IntEx.FromByte(b3, b2, b1, b0);

    public static uint FromHexString(string text) =>
        uint.Parse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);
}
