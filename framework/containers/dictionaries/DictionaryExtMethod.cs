using System.Text;

namespace Quorin;

/// <summary>Look-ups and changes of dictionaries that would otherwise take two steps each.</summary>
/// <remarks><c>TryAdd(key, value)</c> is the platform's own.</remarks>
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

    /// <summary>The stored value; a missing one is made and stored first.</summary>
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

    /// <summary>True when the key is new, false when its value was overwritten.</summary>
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

    /// <summary>Moves a value to another key; refused when that key is taken.</summary>
    public static bool Rename<TKey, TValue>(this IDictionary<TKey, TValue> dict, TKey key, TKey newKey)
        where TKey : notnull
    {
        if (!dict.TryGetValue(key, out var value) || dict.ContainsKey(newKey))
            return false;
        dict.Remove(key);
        dict.Add(newKey, value);
        return true;
    }

    /// <summary>Removes every target; true when all of them were present.</summary>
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

    /// <summary>True when every pair of <paramref name="lhs"/> has some partner on the other side.</summary>
    public static bool ContentEquals<TKey, TValue>(
        this Dictionary<TKey, TValue> lhs, Dictionary<TKey, TValue> rhs,
        Func<KeyValuePair<TKey, TValue>, KeyValuePair<TKey, TValue>, bool> pairPredicate)
        where TKey : notnull =>
        HaveSameShape(lhs, rhs) && lhs.All(left => rhs.Any(right => pairPredicate(left, right)));

    /// <summary>One header line, then one line for each pair.</summary>
    public static string Dump<TKey, TValue>(this IDictionary<TKey, TValue> dict)
        where TKey : notnull
    {
        var text = new StringBuilder();
        text.AppendLine($"Dictionary<{typeof(TKey).Name}, {typeof(TValue).Name}> : {dict.Count}");
        foreach (var (key, value) in dict)
            text.AppendLine($" {key} / {value?.ToString() ?? "null"}");
        return text.ToString();
    }

    /// <summary>An empty pair typed like the entries, to be filled and handed to <c>AddOrUpdate</c>.</summary>
    public static Pair<TKey, TValue> Pair<TKey, TValue>(this IDictionary<TKey, TValue>? dict)
        where TKey : notnull =>
        default;

    static bool HaveSameShape<TKey, TValue>(Dictionary<TKey, TValue> lhs, Dictionary<TKey, TValue> rhs)
        where TKey : notnull =>
        lhs.Count == rhs.Count && lhs.Comparer.Equals(rhs.Comparer);
}
