/*
 * Couples a key with a value and converts implicitly to and from KeyValuePair. Both operators and
 * the object overload end in the typed Equals, which compares the parts with their default
 * comparers.
 */
namespace Quorin;

/// <summary>A key and its value, with value equality, so that a pair can itself be a key.</summary>
public struct Pair<TKey, TValue>(TKey key, TValue value) : IEquatable<Pair<TKey, TValue>>
{
    public TKey Key = key;
    public TValue Value = value;

    public Pair(KeyValuePair<TKey, TValue> pair) : this(pair.Key, pair.Value) { }

    public static implicit operator Pair<TKey, TValue>(KeyValuePair<TKey, TValue> pair) => new(pair);

    public static implicit operator KeyValuePair<TKey, TValue>(Pair<TKey, TValue> pair) => new(pair.Key, pair.Value);

    public static bool operator ==(Pair<TKey, TValue> lhs, Pair<TKey, TValue> rhs) => lhs.Equals(rhs);

    public static bool operator !=(Pair<TKey, TValue> lhs, Pair<TKey, TValue> rhs) => !lhs.Equals(rhs);

    public readonly bool Equals(Pair<TKey, TValue> rhs) =>
        EqualityComparer<TKey>.Default.Equals(Key, rhs.Key) && EqualityComparer<TValue>.Default.Equals(Value, rhs.Value);

    public override readonly bool Equals(object? obj) => obj is Pair<TKey, TValue> rhs && Equals(rhs);

    /// <summary>
    /// Must use the same two fields as Equals, so that equal pairs get equal hashes; a null part
    /// counts as 0. The factor keeps swapped parts apart: (1, 2) gives 397 ^ 2 = 399, but (2, 1)
    /// gives 794 ^ 1 = 795.
    /// </summary>
    public override readonly int GetHashCode() =>
        unchecked((Key?.GetHashCode() ?? 0) * 397) ^ (Value?.GetHashCode() ?? 0);
}
