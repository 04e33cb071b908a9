namespace Quorin;

/// <summary>Sets several outputs to their default values in one statement.</summary>
public static class DefaultValue
{
    public static void Set<T1>(out T1? a) => a = default;
    public static void Set<T1, T2>(out T1? a, out T2? b) => (a, b) = (default, default);
    public static void Set<T1, T2, T3>(out T1? a, out T2? b, out T3? c) => (a, b, c) = (default, default, default);
}

/// <summary>Sets several outputs to their default values and returns that of the result type.</summary>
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
