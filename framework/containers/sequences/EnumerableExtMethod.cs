using System.Collections;

namespace Quorin;

/// <summary>Comparing, typing and printing any sequence.</summary>
public static class EnumerableExtMethod
{
    public static bool ContentEquals<T>(this IEnumerable<T> lhs, IEnumerable<T> rhs) => lhs.SequenceEqual(rhs);

    /// <summary>Pairs are compared in step; the test is not asked about missing left elements.</summary>
    public static bool ContentEquals<T>(this IEnumerable<T> lhs, IEnumerable<T> rhs, Func<T, T, bool> predicate)
    {
        using var left = lhs.GetEnumerator();
        using var right = rhs.GetEnumerator();
        while (left.MoveNext())
        {
            if (!right.MoveNext())
                return false;
            if (left.Current == null ? right.Current != null : !predicate(left.Current, right.Current))
                return false;
        }
        return !right.MoveNext();
    }

    /// <summary>The first element that is a <typeparamref name="T"/>, or the default.</summary>
    public static T? FirstCastable<T>(this IEnumerable source) => source.OfType<T>().FirstOrDefault();

    /// <summary>Every element as a <typeparamref name="T"/>, null in place of any other.</summary>
    public static IEnumerable<T?> As<T>(this IEnumerable source) where T : class
    {
        foreach (var element in source)
            yield return element as T;
    }

    public static string DumpString<T>(this IEnumerable<T> enumerable, string separator) => string.Join(separator, enumerable);

    public static IEnumerable<string?> EachToString<T>(this IEnumerable<T> enumerable) where T : notnull =>
        enumerable.Select(element => element.ToString());

    /// <summary>Both sequences in turn, without elements whose selected part came before.</summary>
    public static IEnumerable<T> UnionWithSelector<T, TPart>(
        this IEnumerable<T> first, IEnumerable<T> second, Func<T, TPart> selector) =>
        first.Union(second, PartEqualityComparer.Create(selector));
}
