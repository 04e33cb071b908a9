using System.Diagnostics.CodeAnalysis;

namespace Quorin;

/// <summary>Range-checked access to arrays, and copies with one element added or removed.</summary>
public static class ArrayExtMethod
{
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this T[]? array) => array == null || array.Length == 0;

    public static T? SafeAccess<T>(this T[] array, int index) => array.IsInRange(index) ? array[index] : default;

    public static bool IsInRange<T>(this T[] array, int index) => (uint)index < (uint)array.Length;

    public static bool IsOutOfRange<T>(this T[] array, int index) => !array.IsInRange(index);

    public static int FindIndex<T>(this T[] array, T value) => Array.IndexOf(array, value);

    public static int FindIndexByKey<T, TKey>(this T[] array, Func<T, TKey, bool> keyComparer, TKey value)
    {
        for (var i = 0; i < array.Length; i++)
        {
            if (keyComparer(array[i], value))
                return i;
        }
        return -1;
    }

    public static T[] Add<T>(this T[]? array, T e) => array == null ? [e] : [.. array, e];

    public static T[] Remove<T>(this T[]? array, int index)
    {
        if (array.IsNullOrEmpty())
            return [];
        if (array.IsOutOfRange(index))
            throw new ArgumentOutOfRangeException(nameof(index));
        return [.. array.AsSpan(0, index), .. array.AsSpan(index + 1)];
    }
}
