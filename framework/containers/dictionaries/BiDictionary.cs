using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Quorin;

/// <summary>A dictionary to look up from either side. Use each value once only: a second partner leaves the first link in place.</summary>
public class BiDictionary<TFirst, TSecond> : IEnumerable<KeyValuePair<TFirst, TSecond>>
    where TFirst : notnull
    where TSecond : notnull
{
    // Stored data refers to these two fields by name.
    public readonly Dictionary<TFirst, TSecond> FirstToSecond = [];
    public readonly Dictionary<TSecond, TFirst> SecondToFirst = [];

    /// <summary>Links the two values; false when <paramref name="first"/> already had a partner, which is replaced.</summary>
    public bool Add(TFirst first, TSecond second)
    {
        var isNew = FirstToSecond.AddOrUpdate(first, second);
        SecondToFirst.AddOrUpdate(second, first);
        return isNew;
    }

    public bool RemoveFirst(TFirst first)
    {
        if (!FirstToSecond.Remove(first, out var second))
            return false;
        SecondToFirst.Remove(second);
        return true;
    }

    public bool RemoveSecond(TSecond second)
    {
        if (!SecondToFirst.Remove(second, out var first))
            return false;
        FirstToSecond.Remove(first);
        return true;
    }

    public bool ContainsFirst(TFirst first) => FirstToSecond.ContainsKey(first);

    public bool ContainsSecond(TSecond second) => SecondToFirst.ContainsKey(second);

    public bool TryGetValueFirst(TFirst first, [MaybeNullWhen(false)] out TSecond second) =>
        FirstToSecond.TryGetValue(first, out second);

    public bool TryGetValueSecond(TSecond second, [MaybeNullWhen(false)] out TFirst first) =>
        SecondToFirst.TryGetValue(second, out first);

    public TSecond? GetOrDefaultByFirst(TFirst first) => FirstToSecond.GetOrDefault(first);

    public TFirst? GetOrDefaultBySecond(TSecond second) => SecondToFirst.GetOrDefault(second);

    public TSecond? ToSecondOrDefault(TFirst first) => FirstToSecond.GetOrDefault(first);

    public TFirst? ToFirstOrDefault(TSecond second) => SecondToFirst.GetOrDefault(second);

    /// <summary>The partner of <paramref name="first"/>; throws when it has none.</summary>
    public TSecond ToSecond(TFirst first) => FirstToSecond[first];

    public TFirst ToFirst(TSecond second) => SecondToFirst[second];

    public void Clear()
    {
        FirstToSecond.Clear();
        SecondToFirst.Clear();
    }

    public Dictionary<TFirst, TSecond>.Enumerator GetEnumerator() => FirstToSecond.GetEnumerator();

    IEnumerator<KeyValuePair<TFirst, TSecond>> IEnumerable<KeyValuePair<TFirst, TSecond>>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
