namespace Quorin;

/// <summary>Exactly two values of one type, which can be filled with <see cref="Add"/> like a list but allocate nothing.</summary>
public struct Fixed2<T>(T item1, T item2)
{
    public T Item1 = item1;
    public T Item2 = item2;

    sbyte addIndex;

    public readonly int Count => 2;

    public T this[int index]
    {
        readonly get => index switch
        {
            0 => Item1,
            1 => Item2,
            _ => throw new IndexOutOfRangeException(),
        };
        set
        {
            switch (index)
            {
                case 0: Item1 = value; break;
                case 1: Item2 = value; break;
                default: throw new IndexOutOfRangeException();
            }
        }
    }

    /// <summary>Writes the next item: the first call sets <see cref="Item1"/>, whatever the constructor put there.</summary>
    public void Add(T value) => this[addIndex++] = value;

    public void CopyFrom(T[] array)
    {
        CheckSize(array);
        (Item1, Item2) = (array[0], array[1]);
    }

    public readonly void CopyTo(T[] array)
    {
        CheckSize(array);
        (array[0], array[1]) = (Item1, Item2);
    }

    public readonly T[] ToArray() => [Item1, Item2];

    public readonly List<T> ToList() => [Item1, Item2];

    static void CheckSize(T[] array)
    {
        if (array.Length != 2)
            throw new ArgumentException("Size mismatch");
    }
}
