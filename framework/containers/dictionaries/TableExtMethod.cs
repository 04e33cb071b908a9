using System.Diagnostics.CodeAnalysis;

namespace Quorin;

/// <summary>Looks up a table with keys of another type, which a dictionary translates into the table's own keys.</summary>
public static class TableExtMethod
{
    public static bool TryResolve<TOuter, TKey, TValue>(
        this Table<TKey, TValue> table, Dictionary<TOuter, TKey> keyDict, TOuter key1, TOuter key2,
        [MaybeNullWhen(false)] out TValue value)
        where TOuter : notnull
        where TKey : notnull
    {
        value = default;
        return keyDict.TryGetValue(key1, out var inner1) && keyDict.TryGetValue(key2, out var inner2) &&
            table.TryGetValue(inner1, inner2, out value);
    }

    public static TValue? ResolveOrDefault<TOuter, TKey, TValue>(
        this Table<TKey, TValue> table, Dictionary<TOuter, TKey> keyDict, TOuter key1, TOuter key2)
        where TOuter : notnull
        where TKey : notnull =>
        table.TryResolve(keyDict, key1, key2, out var value) ? value : default;

    /// <summary>Looks up a value; a key that the dictionary cannot translate is replaced by <paramref name="nullValue"/>.</summary>
    public static TValue? ResolveWithNullOrDefault<TOuter, TKey, TValue>(
        this Table<TKey, TValue> table, Dictionary<TOuter, TKey> keyDict, TOuter key1, TOuter key2, TKey nullValue)
        where TOuter : notnull
        where TKey : notnull =>
        table.GetOrDefault(keyDict.GetOrDefault(key1) ?? nullValue, keyDict.GetOrDefault(key2) ?? nullValue);
}
