namespace Quorin;

/// <summary>The last so many entries; each new one overwrites the oldest.</summary>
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

    /// <summary>Position 0 is the oldest entry.</summary>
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

    /// <summary>Position 0 is the newest entry.</summary>
    public T? GetLatestLine(int index) => this[Count - 1 - index];

    /// <summary>What the next <see cref="Append"/> overwrites; the default while there is room.</summary>
    public T? FindNextLineToRemove() => IsFull ? lines[cursorPos] : default;

    public void Clear()
    {
        Array.Clear(lines);
        Count = cursorPos = 0;
    }

    /// <summary>Keeps the oldest entries when there is less room than before.</summary>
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

    /// <summary>From the oldest to the newest.</summary>
    public IEnumerable<T?> EveryLines()
    {
        for (var i = 0; i < Count; i++)
            yield return this[i];
    }
}
