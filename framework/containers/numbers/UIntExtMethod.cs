namespace Quorin;

/// <summary>Reads and replaces single bytes of an unsigned integer; byte 0 is the lowest.</summary>
public static class UIntExtMethod
{
    public static byte ByteGet(this uint value, int index) => (byte)(value >> (index * 8));

    public static uint ByteSet(this uint value, byte b, int index) =>
        value & ~(0xFFu << (index * 8)) | (uint)b << (index * 8);
}
