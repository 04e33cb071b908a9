using System.Text;

namespace Quorin;

/// <summary>Lookups and changes of dictionaries that would otherwise take two steps each.</summary>
/// <remarks>The platform has a <c>TryAdd(key, value)</c> of its own, so there is only one for pairs here.</remarks>
public static class DictionaryExtMethod
{
    public static TValue? GetOrDefault<TKey, TValue>(this IDictionary<TKey, TValue> dict, TKey key)
        where TKey : notnull
    {
        dict.TryGetValue(key, out var value);
        return value;
    }

    public static TValue GetOrDefault<TKey, TValue>(this IDictionary<TKey, TValue> dict, TKey key, TValue defaultValue)
        where TKey : notnull =>
        dict.TryGetValue(key, out var value) ? value : defaultValue;

    /// <summary>Returns the stored value; creates and stores a new one when the key is missing.</summary>
    public static TValue GetOrNew<TKey, TValue>(this IDictionary<TKey, TValue> dict, TKey key)
        where TKey : notnull
        where TValue : new()
    {
        if (dict.TryGetValue(key, out var value))
            return value;
        value = new TValue();
        dict.Add(key, value);
        return value;
    }

    public static bool TryAdd<TKey, TValue>(this IDictionary<TKey, TValue> dict, KeyValuePair<TKey, TValue> pair)
        where TKey : notnull =>
        dict.TryAdd(pair.Key, pair.Value);

    /// <summary>Adds a value or overwrites it; true when the key is new.</summary>
    public static bool AddOrUpdate<TKey, TValue>(this IDictionary<TKey, TValue> dict, TKey key, TValue value)
        where TKey : notnull
    {
        if (dict.TryAdd(key, value))
            return true;
        dict[key] = value;
        return false;
    }

    public static bool AddOrUpdate<TKey, TValue>(this IDictionary<TKey, TValue> dict, KeyValuePair<TKey, TValue> pair)
        where TKey : notnull =>
        dict.AddOrUpdate(pair.Key, pair.Value);

    public static void Add<TKey, TValue>(this IDictionary<TKey, TValue> dict, KeyValuePair<TKey, TValue> pair)
        where TKey : notnull =>
        dict.Add(pair.Key, pair.Value);

    /// <summary>Moves a value to another key; false, and nothing changes, when the old key is missing or the new one is taken.</summary>
    public static bool Rename<TKey, TValue>(this IDictionary<TKey, TValue> dict, TKey key, TKey newKey)
        where TKey : notnull
    {
        if (!dict.TryGetValue(key, out var value) || dict.ContainsKey(newKey))
            return false;
        dict.Remove(key);
        dict.Add(newKey, value);
        return true;
    }

    /// <summary>Removes all the given keys; true when every one of them was present.</summary>
    public static bool Remove<TKey, TValue>(this IDictionary<TKey, TValue> dict, IEnumerable<TKey> targets)
        where TKey : notnull
    {
        var all = true;
        foreach (var key in targets)
            all &= dict.Remove(key);
        return all;
    }

    /// <summary>Replaces the content of <paramref name="lhs"/>, which keeps its comparer.</summary>
    public static Dictionary<TKey, TValue> CopyFrom<TKey, TValue>(
        this Dictionary<TKey, TValue> lhs, Dictionary<TKey, TValue> rhs)
        where TKey : notnull
    {
        lhs.Clear();
        foreach (var (key, value) in rhs)
            lhs.Add(key, value);
        return lhs;
    }

    public static Dictionary<TKey, TValue> Clone<TKey, TValue>(this Dictionary<TKey, TValue> dict)
        where TKey : notnull =>
        new(dict, dict.Comparer);

    public static bool ContentEquals<TKey, TValue>(this Dictionary<TKey, TValue> lhs, Dictionary<TKey, TValue> rhs)
        where TKey : notnull =>
        lhs.ContentEquals(rhs, valuePredicate: EqualityComparer<TValue>.Default.Equals);

    public static bool ContentEquals<TKey, TValue>(
        this Dictionary<TKey, TValue> lhs, Dictionary<TKey, TValue> rhs, Func<TValue, TValue, bool> valuePredicate)
        where TKey : notnull
    {
        if (!HaveSameShape(lhs, rhs))
            return false;
        foreach (var (key, value) in lhs)
        {
            if (!rhs.TryGetValue(key, out var other) || !valuePredicate(value, other))
                return false;
        }
        return true;
    }

    /// <summary>True when the sizes are equal and each left pair matches some right pair by the predicate.</summary>
    public static bool ContentEquals<TKey, TValue>(
        this Dictionary<TKey, TValue> lhs, Dictionary<TKey, TValue> rhs,
        Func<KeyValuePair<TKey, TValue>, KeyValuePair<TKey, TValue>, bool> pairPredicate)
        where TKey : notnull =>
        HaveSameShape(lhs, rhs) && lhs.All(left => rhs.Any(right => pairPredicate(left, right)));

    /// <summary>Prints the dictionary for the log: a header line, then one line for each pair.</summary>
    public static string Dump<TKey, TValue>(this IDictionary<TKey, TValue> dict)
        where TKey : notnull
    {
        var text = new StringBuilder();
        text.AppendLine($"Dictionary<{typeof(TKey).Name}, {typeof(TValue).Name}> : {dict.Count}");
        foreach (var (key, value) in dict)
            text.AppendLine($" {key} / {value?.ToString() ?? "null"}");
        return text.ToString();
    }

    /// <summary>Creates an empty pair with the types of this dictionary, to be filled and passed to <c>AddOrUpdate</c>.</summary>
    public static Pair<TKey, TValue> Pair<TKey, TValue>(this IDictionary<TKey, TValue>? dict)
        where TKey : notnull =>
        default;

    static bool HaveSameShape<TKey, TValue>(Dictionary<TKey, TValue> lhs, Dictionary<TKey, TValue> rhs)
        where TKey : notnull =>
        lhs.Count == rhs.Count && lhs.Comparer.Equals(rhs.Comparer);
}
