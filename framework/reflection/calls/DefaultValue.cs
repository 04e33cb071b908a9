namespace Quorin;

/// <summary>Lets a method with nothing to tell fill its outputs in one statement.</summary>
public static class DefaultValue
{
    public static void Set<T1>(out T1? a) => a = default;
    public static void Set<T1, T2>(out T1? a, out T2? b) => (a, b) = (default, default);
    public static void Set<T1, T2, T3>(out T1? a, out T2? b, out T3? c) => (a, b, c) = (default, default, default);
}

/// <summary>The same, and the default result to return.</summary>
public static class DefaultValue<TRet>
{
    public static TRet? Set<T1>(out T1? a) => Set(out a, out int _);
    public static TRet? Set<T1, T2>(out T1? a, out T2? b) => Set(out a, out b, out int _);

    public static TRet? Set<T1, T2, T3>(out T1? a, out T2? b, out T3? c)
    {
        DefaultValue.Set(out a, out b, out c);
        return default;
    }
}
