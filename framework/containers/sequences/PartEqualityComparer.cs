namespace Quorin;

/// <summary>Compares values by one part of them, which a function selects.</summary>
public sealed class PartEqualityComparer<TSource, TPart> : IEqualityComparer<TSource>
{
    readonly Func<TSource, TPart> func;
    readonly IEqualityComparer<TPart> comparer;

    public PartEqualityComparer(Func<TSource, TPart> func_, IEqualityComparer<TPart>? comparer_ = null)
    {
        ArgumentNullException.ThrowIfNull(func_);
        func = func_;
        comparer = comparer_ ?? EqualityComparer<TPart>.Default;
    }

    public bool Equals(TSource? l, TSource? r) =>
        l == null || r == null ? l == null && r == null : comparer.Equals(func(l), func(r));

    public int GetHashCode(TSource source)
    {
        ArgumentNullException.ThrowIfNull(source);
        return func(source) is { } part ? comparer.GetHashCode(part) : 0;
    }
}

/// <summary>Creates part comparers whose types are inferred from the arguments.</summary>
public static class PartEqualityComparer
{
    public static PartEqualityComparer<TSource, TPart> Create<TSource, TPart>(Func<TSource, TPart> func) => new(func);

    /// <summary>Creates a comparer for a type without a name: <paramref name="hint"/> only tells the compiler the type.</summary>
    public static PartEqualityComparer<TSource, TPart> Create<TSource, TPart>(TSource hint, Func<TSource, TPart> func) =>
        new(func);
}

/// <summary>Creates part comparers when only the source type is named; the type of the part is inferred.</summary>
public static class PartEqualityComparer<TSource>
{
    public static PartEqualityComparer<TSource, TPart> Create<TPart>(Func<TSource, TPart> func) => new(func);
}
