namespace Quorin;

/// <summary>A buffer that keeps the latest entries: once it is full, each new one overwrites the oldest.</summary>
public class Lines<T>
{
    public const int DEFAULT_CAPACITY = 1000;

    T?[] lines;
    int cursorPos;

    public Lines(int capacity)
    {
        if (capacity <= 0)
            throw new ArgumentException($"Lines.Lines(): Capacity shoud be >= 0: {capacity}");
        lines = new T?[capacity];
    }

    public int Capacity => lines.Length;

    public int Count { get; private set; }

    public bool IsFull => Count == Capacity;

    /// <summary>The entry at a position; 0 is the oldest.</summary>
    public T? this[int index]
    {
        get => lines[(index + cursorPos) % Capacity];
        set => lines[(index + cursorPos) % Capacity] = value;
    }

    public void Append(T? element)
    {
        if (!IsFull)
        {
            lines[Count++] = element;
            return;
        }
        lines[cursorPos] = element;
        cursorPos = (cursorPos + 1) % Capacity;
    }

    public T? GetLine(int index) => this[index];

    /// <summary>The entry at a position counted from the end; 0 is the newest.</summary>
    public T? GetLatestLine(int index) => this[Count - 1 - index];

    /// <summary>The entry that the next <see cref="Append"/> will overwrite; the default while the buffer has room.</summary>
    public T? FindNextLineToRemove() => IsFull ? lines[cursorPos] : default;

    public void Clear()
    {
        Array.Clear(lines);
        Count = cursorPos = 0;
    }

    /// <summary>Changes the capacity. When it shrinks, the oldest entries are kept, not the newest.</summary>
    public void Resize(int newSize)
    {
        if (newSize == Capacity)
            return;
        var kept = EveryLines().Take(newSize).ToArray();
        Count = kept.Length;
        cursorPos = 0;
        Array.Resize(ref kept, newSize);
        lines = kept;
    }

    /// <summary>All entries, from the oldest to the newest.</summary>
    public IEnumerable<T?> EveryLines()
    {
        for (var i = 0; i < Count; i++)
            yield return this[i];
    }
}
