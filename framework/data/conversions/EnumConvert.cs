namespace Quorin;

/// <summary>Boxes and names values of enumerations of 32 bits without allocating each time.</summary>
public static class EnumConvert
{
    static readonly TlsSlot<EnumAid> cacheSlot = new();

    /// <summary>The calling thread's own.</summary>
    public static EnumAid GetAid() => cacheSlot.GetOrNew();

    public static object ToBoxed<T>(T value) where T : struct, Enum => GetAid().ToBoxed(value);
    public static string ToString<T>(T value) where T : struct, Enum => GetAid().ToString(value);
    public static EnumAid.ValueInfo GetValueInfo<T>(T value) where T : struct, Enum => GetAid().GetValueInfo(value);
}
