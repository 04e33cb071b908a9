using System.Collections;

namespace Quorin;

/// <summary>Base of read-only views that show one part of a container, such as its keys, and follow its changes.</summary>
public abstract class CollectionView<T> : ICollection<T>, ICollection
{
    public abstract int Count { get; }

    public bool IsReadOnly => true;

    bool ICollection.IsSynchronized => false;

    object ICollection.SyncRoot => this;

    public virtual bool Contains(T item)
    {
        foreach (var own in this)
        {
            if (EqualityComparer<T>.Default.Equals(own, item))
                return true;
        }
        return false;
    }

    public void CopyTo(T[] array, int arrayIndex) => ((ICollection)this).CopyTo(array, arrayIndex);

    protected abstract IEnumerator<T> Enumerate();

    void ICollection<T>.Add(T item) => throw new NotSupportedException();

    void ICollection<T>.Clear() => throw new NotSupportedException();

    bool ICollection<T>.Remove(T item) => throw new NotSupportedException();

    void ICollection.CopyTo(Array array, int index)
    {
        foreach (var item in this)
            array.SetValue(item, index++);
    }

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => Enumerate();

    IEnumerator IEnumerable.GetEnumerator() => Enumerate();
}
