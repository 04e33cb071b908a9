namespace Quorin;

/// <summary>Takes two values for equal when a selected part of them is equal.</summary>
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

/// <summary>Makes part comparers whose types follow from the selector.</summary>
public static class PartEqualityComparer
{
    public static PartEqualityComparer<TSource, TPart> Create<TSource, TPart>(Func<TSource, TPart> func) => new(func);

    /// <summary>The hint only tells the type, for sources that have no name.</summary>
    public static PartEqualityComparer<TSource, TPart> Create<TSource, TPart>(TSource hint, Func<TSource, TPart> func) =>
        new(func);
}

/// <summary>As <see cref="PartEqualityComparer"/>, with the source type given.</summary>
public static class PartEqualityComparer<TSource>
{
    public static PartEqualityComparer<TSource, TPart> Create<TPart>(Func<TSource, TPart> func) => new(func);
}
