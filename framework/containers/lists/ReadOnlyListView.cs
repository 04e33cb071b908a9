/*
 * Implements the typed and untyped list interfaces over an IList: reads go to Raw, and members
 * that would change the list throw the exception made by Refusal. A derived class supplies the
 * typed indexer and Enumerate, which serves both interface enumerators. The refused members are
 * implemented explicitly, so they don't show on a variable of the class type.
 */
using System.Collections;

namespace Quorin;

/// <summary>Base of read-only views of a list; they follow its changes.</summary>
public abstract class ReadOnlyListView<T>(IList raw) : IList<T>, IReadOnlyList<T>, IList
{
    protected IList Raw { get; } = raw;

    public int Count => Raw.Count;

    public bool IsReadOnly => true;

    bool IList.IsFixedSize => Raw.IsFixedSize;

    bool ICollection.IsSynchronized => Raw.IsSynchronized;

    object ICollection.SyncRoot => Raw.SyncRoot;

    public abstract T this[int index] { get; }

    T IList<T>.this[int index]
    {
        get => this[index];
        set => throw Refusal();
    }

    object? IList.this[int index]
    {
        // Returns the raw element without calling the typed indexer, so a conversion made there
        // doesn't apply.
        get => Raw[index];
        set => throw Refusal();
    }

    /// <summary>
    /// Goes through object, which boxes a value type; an override also takes effect in Contains.
    /// </summary>
    public virtual int IndexOf(T item) => Raw.IndexOf(item);

    public bool Contains(T item) => IndexOf(item) >= 0;

    /// <summary>
    /// Copies the raw elements, again without the typed indexer.
    /// </summary>
    public void CopyTo(T[] array, int arrayIndex) => Raw.CopyTo(array, arrayIndex);

    protected abstract IEnumerator<T> Enumerate();

    int IList.IndexOf(object? value) => Raw.IndexOf(value);

    bool IList.Contains(object? value) => Raw.Contains(value);

    void ICollection.CopyTo(Array array, int index) => Raw.CopyTo(array, index);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => Enumerate();

    IEnumerator IEnumerable.GetEnumerator() => Enumerate();

    void ICollection<T>.Add(T item) => throw Refusal();

    void ICollection<T>.Clear() => throw Refusal();

    bool ICollection<T>.Remove(T item) => throw Refusal();

    void IList<T>.Insert(int index, T item) => throw Refusal();

    void IList<T>.RemoveAt(int index) => throw Refusal();

    int IList.Add(object? value) => throw Refusal();

    void IList.Clear() => throw Refusal();

    void IList.Remove(object? value) => throw Refusal();

    void IList.Insert(int index, object? value) => throw Refusal();

    void IList.RemoveAt(int index) => throw Refusal();

    static NotSupportedException Refusal() => new("ReadOnlyList");
}
