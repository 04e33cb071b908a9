namespace Quorin;

/// <summary>A grid of elements, stored row by row in one list.</summary>
public class List2D<T>
{
    // Stored data refers to these three fields by name.
    int width;
    int height;
    readonly List<T?> rawList;

    public List2D() => rawList = [];

    /// <summary>Creates an empty grid of size 0 × 0 with room for so many elements.</summary>
    public List2D(int capacity) => rawList = new(capacity);

    /// <summary>Creates a grid that holds the elements but has no width and height yet.</summary>
    public List2D(IEnumerable<T?> sequence) => rawList = [.. sequence];

    public List2D(int w, int h) : this(w * h) => SetSize(w, h);

    public List2D(PointI size) : this(size.x, size.y) { }

    public List2D(List2D<T> rhs) : this() => CopyFrom(rhs);

    public int Width { get => width; set => SetSize(value, height); }

    public int Height { get => height; set => SetSize(width, value); }

    public PointI Size => new(width, height);

    public int Count => rawList.Count;

    public List<T?> RawList => rawList;

    public T? this[int i] { get => rawList[i]; set => rawList[i] = value; }

    /// <summary>The element of a cell. Beyond the width it is one of the next row, as columns are not range-checked.</summary>
    public T? this[int x, int y] { get => rawList[ToIndex(x, y)]; set => rawList[ToIndex(x, y)] = value; }

    public T? this[PointI p] { get => rawList[ToIndex(p)]; set => rawList[ToIndex(p)] = value; }

    public int ToIndex(int x, int y) => x + y * width;

    public int ToIndex(PointI p) => ToIndex(p.x, p.y);

    public bool IsInside(PointI pos) => pos.x >= 0 && pos.x < width && pos.y >= 0 && pos.y < height;

    /// <summary>Changes the size and empties every cell; does nothing when the size stays the same.</summary>
    public void SetSize(int w, int h) => SetSize(w, h, (_, _) => default);

    public void SetSize(PointI size) => SetSize(size.x, size.y);

    public void SetSize(int w, int h, Func<int, int, T?> creationFunc)
    {
        if (w == width && h == height)
            return;
        (width, height) = (w, h);
        rawList.Clear();
        ForEach2D((x, y) => rawList.Add(creationFunc(x, y)));
    }

    public void Clear() => SetSize(0, 0);

    public void Fill(T? t)
    {
        for (var i = 0; i < rawList.Count; i++)
            rawList[i] = t;
    }

    public void FillNew<U>() where U : T, new()
    {
        for (var i = 0; i < rawList.Count; i++)
            rawList[i] = new U();
    }

    /// <summary>Mirrors the grid left to right.</summary>
    public void FlipX()
    {
        for (var y = 0; y < height; y++)
            rawList.Reverse(y * width, width);
    }

    /// <summary>Mirrors the grid top to bottom.</summary>
    public void FlipY()
    {
        // Reversing the whole list mirrors both ways; mirroring the rows once more leaves only top to bottom.
        rawList.Reverse(0, width * height);
        FlipX();
    }

    public void ForEach2D(Action<int, int> action)
    {
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
                action(x, y);
        }
    }

    public void CopyFrom(List2D<T> rhs)
    {
        (width, height) = (rhs.width, rhs.height);
        rawList.CopyFrom(rhs.rawList);
    }
}
