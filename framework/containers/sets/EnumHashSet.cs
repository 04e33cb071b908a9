/*
 * Keeps enum values as int keys in a platform hash set and converts them on the way in and out;
 * bulk operations convert their argument through ToRaw. Members that can remove values report to
 * NoteRemoval, which advances a version counter. An enumerator remembers the version it started
 * with and throws at its next step if that has changed.
 */
using System.Collections;
using System.Runtime.CompilerServices;

namespace Quorin;

/// <summary>A set of 32-bit enum values in the order of adding, except that a value added after a removal takes the free place.</summary>
public class EnumHashSet<T> : ISet<T> where T : struct, Enum
{
    readonly HashSet<int> raw = [];

    // Counts the removals, so that an enumeration can notice them: the platform's set would allow them, here they are a mistake.
    int version;

    public EnumHashSet() { }

    public EnumHashSet(IEnumerable<T> sequence) => UnionWith(sequence);

    public int Count => raw.Count;

    bool ICollection<T>.IsReadOnly => false;

    public bool Add(T value) => raw.Add(ToInternalKey(value));

    public bool Contains(T value) => raw.Contains(ToInternalKey(value));

    public bool Remove(T value)
    {
        if (!raw.Remove(ToInternalKey(value)))
            return false;
        NoteRemoval();
        return true;
    }

    public int RemoveWhere(Predicate<T> match) => NoteRemoval(raw.RemoveWhere(key => match(ToExternalKey(key))));

    public void Clear()
    {
        // The count must be read before clearing, or the removal would go unnoticed. Clearing an
        // empty set leaves running enumerations valid.
        NoteRemoval(raw.Count);
        raw.Clear();
    }

    public void TrimExcess() => raw.TrimExcess();

    public void UnionWith(IEnumerable<T> other) => raw.UnionWith(ToRaw(other));

    public void IntersectWith(IEnumerable<T> other)
    {
        // Intersecting only removes, so the drop in count is the number removed: {1, 2, 3} with
        // {2, 5} goes from 3 to 1 and reports 2.
        var before = raw.Count;
        raw.IntersectWith(ToRaw(other));
        NoteRemoval(before - raw.Count);
    }

    public void ExceptWith(IEnumerable<T> other)
    {
        var before = raw.Count;
        raw.ExceptWith(ToRaw(other));
        NoteRemoval(before - raw.Count);
    }

    public void SymmetricExceptWith(IEnumerable<T> other)
    {
        raw.SymmetricExceptWith(ToRaw(other));
        // The count can't show whether a value left: {1, 2} with {2, 3} becomes {1, 3}, still two
        // values. So a removal is noted even when values were only added.
        NoteRemoval();
    }

    public bool Overlaps(IEnumerable<T> other) => raw.Overlaps(ToRaw(other));

    public bool SetEquals(IEnumerable<T> other) => raw.SetEquals(ToRaw(other));

    public bool IsSubsetOf(IEnumerable<T> other) => raw.IsSubsetOf(ToRaw(other));

    public bool IsProperSubsetOf(IEnumerable<T> other) => raw.IsProperSubsetOf(ToRaw(other));

    public bool IsSupersetOf(IEnumerable<T> other) => raw.IsSupersetOf(ToRaw(other));

    public bool IsProperSupersetOf(IEnumerable<T> other) => raw.IsProperSupersetOf(ToRaw(other));

    public void CopyTo(T[] array, int arrayIndex = 0)
    {
        foreach (var value in this)
            array[arrayIndex++] = value;
    }

    public Enumerator GetEnumerator() => new(this);

    void ICollection<T>.Add(T value) => Add(value);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// BitCast needs equal sizes, so an enum based on byte or long throws NotSupportedException at
    /// its first conversion.
    /// </summary>
    static int ToInternalKey(T value) => Unsafe.BitCast<T, int>(value);

    static T ToExternalKey(int key) => Unsafe.BitCast<int, T>(key);

    /// <summary>
    /// Passing the inner set itself lets the platform recognise a set combined with itself; a lazy
    /// Select would read it while it changes.
    /// </summary>
    static IEnumerable<int> ToRaw(IEnumerable<T> other) => other is EnumHashSet<T> set ? set.raw : other.Select(ToInternalKey);

    int NoteRemoval(int removed = 1)
    {
        if (removed > 0)
            version++;
        // After the last removal, clear the set: otherwise new values would fill the free places in reverse order.
        if (raw.Count == 0)
            raw.Clear();
        return removed;
    }

    public struct Enumerator : IEnumerator<T>
    {
        readonly EnumHashSet<T> set;
        readonly int version;
        /// <summary>
        /// Must not be readonly: MoveNext would then advance a copy and the walk would stay at its
        /// start.
        /// </summary>
        HashSet<int>.Enumerator enumerator;

        internal Enumerator(EnumHashSet<T> set)
        {
            this.set = set;
            version = set.version;
            enumerator = set.raw.GetEnumerator();
        }

        public readonly T Current => ToExternalKey(enumerator.Current);

        readonly object IEnumerator.Current => Current;

        /// <summary>
        /// Removals are caught here, additions by the platform's enumerator, which checks a version
        /// of its own.
        /// </summary>
        public bool MoveNext() => version == set.version
            ? enumerator.MoveNext()
            : throw new InvalidOperationException("The set was changed while it was walked");

        public void Reset() => this = new(set);

        public readonly void Dispose() { }
    }
}
