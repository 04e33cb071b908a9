using System.Runtime.CompilerServices;

namespace Quorin;

/// <summary>Reads the bits of a 32-bit value as if they were of another type.</summary>
public static class BitConvert
{
    public static float IntBitsToFloat(int value) => BitConverter.Int32BitsToSingle(value);
    public static float UIntBitsToFloat(uint value) => BitConverter.UInt32BitsToSingle(value);
    public static int FloatBitsToInt(float value) => BitConverter.SingleToInt32Bits(value);
    public static uint FloatBitsToUInt(float value) => BitConverter.SingleToUInt32Bits(value);

    /// <summary>The number of a 32-bit enum value, without boxing.</summary>
    public static int Enum32ToInt<T>(T e) where T : struct, Enum => Unsafe.BitCast<T, int>(e);
    public static T IntToEnum32<T>(int value) where T : struct, Enum => Unsafe.BitCast<int, T>(value);
}
