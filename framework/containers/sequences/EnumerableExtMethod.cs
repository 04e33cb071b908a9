using System.Collections;

namespace Quorin;

/// <summary>Comparing, casting and printing of any sequence.</summary>
public static class EnumerableExtMethod
{
    public static bool ContentEquals<T>(this IEnumerable<T> lhs, IEnumerable<T> rhs) => lhs.SequenceEqual(rhs);

    /// <summary>Whether all elements match in order. A null on the left matches only null; the predicate never sees it.</summary>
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

    /// <summary>The first element of type <typeparamref name="T"/>; the default when there is none.</summary>
    public static T? FirstCastable<T>(this IEnumerable source) => source.OfType<T>().FirstOrDefault();

    /// <summary>All elements cast to <typeparamref name="T"/>; those of another type become null.</summary>
    public static IEnumerable<T?> As<T>(this IEnumerable source) where T : class
    {
        foreach (var element in source)
            yield return element as T;
    }

    public static string DumpString<T>(this IEnumerable<T> enumerable, string separator) => string.Join(separator, enumerable);

    public static IEnumerable<string?> EachToString<T>(this IEnumerable<T> enumerable) where T : notnull =>
        enumerable.Select(element => element.ToString());

    /// <summary>The elements of both sequences, without those whose selected part occurred before.</summary>
    public static IEnumerable<T> UnionWithSelector<T, TPart>(
        this IEnumerable<T> first, IEnumerable<T> second, Func<T, TPart> selector) =>
        first.Union(second, PartEqualityComparer.Create(selector));
}
