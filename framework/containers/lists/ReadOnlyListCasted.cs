using System.Collections;

namespace Quorin;

/// <summary>A read-only, typed view of an untyped list. Elements of another type appear as null.</summary>
public class ReadOnlyListCasted<T>(IList raw) : ReadOnlyListView<T?>(raw) where T : class
{
    public override T? this[int index] => Raw[index] as T;

    public Enumerator GetEnumerator() => new(Raw.GetEnumerator());

    protected override IEnumerator<T?> Enumerate() => GetEnumerator();

    public readonly struct Enumerator(IEnumerator raw) : IEnumerator<T?>
    {
        public T? Current => raw.Current as T;

        object? IEnumerator.Current => Current;

        public bool MoveNext() => raw.MoveNext();

        public void Reset() => raw.Reset();

        public void Dispose() { }
    }
}
