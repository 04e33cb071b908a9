using System.Collections;

namespace Quorin;

/// <summary>Searching, filling, cropping, sorting and shuffling of lists.</summary>
public static class ListExtMethod
{
    public static List<T> Clone<T>(this List<T> list) => [.. list];

    public static List<T> CopyFrom<T>(this List<T> lhs, IEnumerable<T> rhs)
    {
        lhs.Clear();
        lhs.AddRange(rhs);
        return lhs;
    }

    public static bool ContentEquals<T>(this List<T> lhs, List<T> rhs) =>
        lhs.ContentEquals(rhs, EqualityComparer<T>.Default.Equals);

    public static bool ContentEquals<T>(this List<T> lhs, List<T> rhs, Func<T, T, bool> predicate)
    {
        if (lhs.Count != rhs.Count)
            return false;
        for (var i = 0; i < lhs.Count; i++)
        {
            if (!predicate(lhs[i], rhs[i]))
                return false;
        }
        return true;
    }

    public static bool IsInRange<T>(this List<T> list, int index) => (uint)index < (uint)list.Count;

    public static bool IsOutOfRange<T>(this List<T> list, int index) => !list.IsInRange(index);

    /// <summary>The element at <paramref name="i"/>, or the default when the list is null or shorter. A negative index throws.</summary>
    public static T? GetOrDefault<T>(this List<T>? list, int i) =>
        list == null || i >= list.Count ? default : list[i];

    /// <summary>The element at a position counted from the end; 0 is the last one.</summary>
    public static T ReverseIndexOf<T>(this List<T> list, int i) => list[list.Count - 1 - i];

    public static T LastElement<T>(this List<T> list) => list[list.Count - 1];

    public static T RemoveLast<T>(this List<T> list)
    {
        var last = list[list.Count - 1];
        list.RemoveAt(list.Count - 1);
        return last;
    }

    /// <summary>Removes an element in constant time by moving the last one into its place, which changes the order.</summary>
    public static void SwitchingRemoveAt<T>(this List<T> list, int index)
    {
        if (index >= list.Count)
            return;
        list[index] = list[list.Count - 1];
        list.RemoveAt(list.Count - 1);
    }

    public static void SwitchingRemove<T>(this List<T> list, T t)
    {
        var index = list.IndexOf(t);
        if (index >= 0)
            list.SwitchingRemoveAt(index);
    }

    public static void SwitchingRemoveAt(this IList list, int index)
    {
        if (index >= list.Count)
            return;
        list[index] = list[list.Count - 1];
        list.RemoveAt(list.Count - 1);
    }

    public static void SwitchingRemove(this IList list, object? t)
    {
        var index = list.IndexOf(t);
        if (index >= 0)
            list.SwitchingRemoveAt(index);
    }

    public static void Replace<T>(this List<T> list, T from, T to)
    {
        for (var i = 0; i < list.Count; i++)
        {
            if (EqualityComparer<T>.Default.Equals(list[i], from))
                list[i] = to;
        }
    }

    public static void Fill<T>(this List<T> list, int count, T item)
    {
        for (var i = 0; i < count; i++)
            list.Add(item);
    }

    public static void Fill<T>(this List<T> list, int count) => list.Fill(count, default!);

    public static void FillNewElement<T>(this List<T> list, int count) where T : new()
    {
        for (var i = 0; i < count; i++)
            list.Add(new T());
    }

    /// <summary>Fills or crops the list until it has exactly <paramref name="count"/> elements.</summary>
    public static void FillTo<T>(this List<T> list, int count, T item)
    {
        list.Fill(count - list.Count, item);
        list.Crop(count);
    }

    public static void FillTo<T>(this List<T> list, int count) => list.FillTo(count, default!);

    public static void FillNewElementTo<T>(this List<T> list, int count) where T : new()
    {
        list.FillNewElement(count - list.Count);
        list.Crop(count);
    }

    public static bool AddIfNotExist<T>(this List<T> list, T item)
    {
        if (list.Contains(item))
            return false;
        list.Add(item);
        return true;
    }

    /// <summary>Inserts at <paramref name="pos"/>, or appends when that is out of range; returns the index of the new item.</summary>
    public static int InsertOrAdd<T>(this List<T> list, int pos, T item)
    {
        if (!list.IsInRange(pos))
            pos = list.Count;
        list.Insert(pos, item);
        return pos;
    }

    /// <summary>Inserts before the first match, or appends when there is none; returns the index of the new item.</summary>
    public static int InsertOrAdd<T>(this List<T> list, T item, Predicate<T> match) =>
        list.InsertOrAdd(list.FindIndex(match), item);

    /// <summary>Removes the first match; false when there is none.</summary>
    public static bool Remove<T>(this List<T> list, Predicate<T> match)
    {
        var index = list.FindIndex(match);
        if (index < 0)
            return false;
        list.RemoveAt(index);
        return true;
    }

    /// <summary>Cuts the list to this length or fills it up with defaults; returns the change in length.</summary>
    public static int Crop<T>(this List<T> list, int newCount)
    {
        var difference = newCount - list.Count;
        if (difference > 0)
            list.Fill(difference);
        else
            list.RemoveRange(newCount, -difference);
        return difference;
    }

    public static int FindIndex<T>(this List<T> list, T value) => list.IndexOf(value);

    public static T? FindByKey<T, TKey>(this List<T> list, Func<T, TKey> selector, TKey value)
    {
        foreach (var element in list)
        {
            if (EqualityComparer<TKey>.Default.Equals(selector(element), value))
                return element;
        }
        return default;
    }

    public static int FindIndexByKey<T, TKey>(this List<T> list, Func<T, TKey> selector, TKey value)
    {
        for (var i = 0; i < list.Count; i++)
        {
            if (EqualityComparer<TKey>.Default.Equals(selector(list[i]), value))
                return i;
        }
        return -1;
    }

    public static T? FindByKey<T, TKey>(this List<T> list, Func<T, TKey, bool> keyComparer, TKey value)
    {
        foreach (var element in list)
        {
            if (keyComparer(element, value))
                return element;
        }
        return default;
    }

    public static int FindIndexByKey<T, TKey>(this List<T> list, Func<T, TKey, bool> keyComparer, TKey value)
    {
        for (var i = 0; i < list.Count; i++)
        {
            if (keyComparer(list[i], value))
                return i;
        }
        return -1;
    }

    /// <summary>Sorts by a key. Elements with equal keys don't keep their order.</summary>
    public static void SortByKey<T, TKey>(this List<T> list, Func<T, TKey> selector, bool ascending = true)
    {
        var order = Comparer<TKey>.Default;
        if (ascending)
            list.Sort((l, r) => order.Compare(selector(l), selector(r)));
        else
            list.Sort((l, r) => order.Compare(selector(r), selector(l)));
    }

    /// <summary>Shuffles the list so that every order is equally likely. A random source with the same seed gives the same order.</summary>
    public static void Shuffle<T>(this List<T> list, Random rand)
    {
        for (var n = list.Count; n > 1;)
        {
            var k = rand.Next(n);
            n--;
            (list[k], list[n]) = (list[n], list[k]);
        }
    }

    public static void Shuffle<T>(this List<T> list) => list.Shuffle(RandomEx.Random);
}
