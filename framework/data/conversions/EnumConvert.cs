namespace Quorin;

/// <summary>Boxes 32-bit enum values and finds their names, without allocating each time.</summary>
public static class EnumConvert
{
    static readonly TlsSlot<EnumAid> cacheSlot = new();

    /// <summary>The cache of the calling thread.</summary>
    public static EnumAid GetAid() => cacheSlot.GetOrNew();

    public static object ToBoxed<T>(T value) where T : struct, Enum => GetAid().ToBoxed(value);
    public static string ToString<T>(T value) where T : struct, Enum => GetAid().ToString(value);
    public static EnumAid.ValueInfo GetValueInfo<T>(T value) where T : struct, Enum => GetAid().GetValueInfo(value);
}
