using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Quorin;

/// <summary>Tells whether a collection has elements; null counts as empty.</summary>
public static class CollectionExtMethod
{
    public static bool IsEmpty([NotNullWhen(false)] this ICollection? col) => col == null || col.Count == 0;

    public static bool IsEmpty<T>([NotNullWhen(false)] this HashSet<T>? col) => col == null || col.Count == 0;

    public static bool HasAny([NotNullWhen(true)] this ICollection? col) => !col.IsEmpty();

    public static bool HasAny<T>([NotNullWhen(true)] this HashSet<T>? col) => !col.IsEmpty();
}
