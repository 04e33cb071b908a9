namespace Quorin;

/// <summary>Adding and removing many elements of hash sets at once, picking one, and comparing whole sets.</summary>
public static class HashSetExtMethod
{
    /// <summary>Adds all elements and returns how many of them were new.</summary>
    public static int AddRange<T>(this HashSet<T> set, IEnumerable<T> enumerable)
    {
        var added = 0;
        foreach (var value in enumerable)
            added += set.Add(value) ? 1 : 0;
        return added;
    }

    /// <summary>Removes all given elements and returns how many of them were in the set.</summary>
    public static int RemoveRange<T>(this HashSet<T> set, IEnumerable<T> enumerable)
    {
        var removed = 0;
        foreach (var value in enumerable)
            removed += set.Remove(value) ? 1 : 0;
        return removed;
    }

    /// <summary>Adds or removes the value; true when that changed the set.</summary>
    public static bool AddOrRemove<T>(this HashSet<T> set, T value, bool isAdd) => isAdd ? set.Add(value) : set.Remove(value);

    public static T PickOne<T>(this HashSet<T> set) => ElementAt(set, 0);

    public static T PickRandom<T>(this HashSet<T> set) =>
        ElementAt(set, set.Count == 0 ? 0 : RandomEx.Random.Next(set.Count));

    public static HashSet<T> Clone<T>(this HashSet<T> set) => new(set, set.Comparer);

    public static HashSet<T> CopyFrom<T>(this HashSet<T> lhs, IEnumerable<T> rhs)
    {
        lhs.Clear();
        lhs.UnionWith(rhs);
        return lhs;
    }

    public static bool ContentEquals<T>(this HashSet<T> lhs, HashSet<T> rhs) =>
        HaveSameShape(lhs, rhs) && lhs.All(rhs.Contains);

    /// <summary>True when the sizes are equal and each left element matches some right element by the predicate.</summary>
    public static bool ContentEquals<T>(this HashSet<T> lhs, HashSet<T> rhs, Func<T, T, bool> predicate) =>
        HaveSameShape(lhs, rhs) && lhs.All(left => rhs.Any(right => predicate(left, right)));

    static bool HaveSameShape<T>(HashSet<T> lhs, HashSet<T> rhs) =>
        lhs.Count == rhs.Count && lhs.Comparer.Equals(rhs.Comparer);

    static T ElementAt<T>(HashSet<T> set, int index)
    {
        foreach (var value in set)
        {
            if (index-- == 0)
                return value;
        }
        throw new InvalidOperationException("set is empty;");
    }
}
