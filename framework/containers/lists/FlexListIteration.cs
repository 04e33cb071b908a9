namespace Quorin;

/// <summary>
/// Walks a list that changes under way. Every change made during the walk goes through here, so that no element is
/// skipped or met twice. Use: <c>Begin</c>, then while <c>End</c> is false, <c>Current</c> and <c>Next</c>.
/// </summary>
public sealed class FlexListIteration<T>(List<T> list)
{
    int inc;

    public List<T> List { get; } = list;

    public bool IsIterating { get; private set; }

    public int CurrentIndex { get; private set; }

    public T Current => List[CurrentIndex];

    public void Begin(bool isReverse = false)
    {
        if (IsIterating)
            throw new InvalidOperationException("Already iterating");
        IsIterating = true;
        inc = isReverse ? -1 : 1;
        CurrentIndex = isReverse ? List.Count - 1 : 0;
    }

    /// <summary>Whether the walk is over; the true answer also closes it.</summary>
    public bool End()
    {
        RequireIterating();
        var isOver = inc > 0 ? CurrentIndex >= List.Count : CurrentIndex < 0;
        IsIterating = !isOver;
        return isOver;
    }

    public void Next()
    {
        RequireIterating();
        CurrentIndex += inc;
    }

    public void Add(T item) => List.Add(item);

    public void AddRange(IEnumerable<T> items) => List.AddRange(items);

    public void Insert(int index, T item)
    {
        List.Insert(index, item);
        if (CurrentIndex >= index)
            CurrentIndex++;
    }

    public void InsertRange(int index, IEnumerable<T> items)
    {
        var before = List.Count;
        List.InsertRange(index, items);
        if (CurrentIndex >= index)
            CurrentIndex += List.Count - before;
    }

    public bool Remove(T item)
    {
        var index = List.IndexOf(item);
        if (index < 0)
            return false;
        RemoveAt(index);
        return true;
    }

    public void RemoveAt(int index)
    {
        List.RemoveAt(index);
        if (index < Edge)
            CurrentIndex--;
    }

    public void RemoveRange(int index, int count)
    {
        List.RemoveRange(index, count);
        if (index < Edge)
            CurrentIndex -= Math.Min(count, Edge - index);
    }

    /// <summary>The test is asked twice about elements up to the current one and must answer alike.</summary>
    public int RemoveAll(Predicate<T> match)
    {
        var removed = 0;
        for (var i = 0; i < Edge && i < List.Count; i++)
        {
            if (match(List[i]))
                removed++;
        }
        CurrentIndex -= removed;
        return List.RemoveAll(match);
    }

    /// <summary>Empties the list; the walk ends with its next step.</summary>
    public void Clear()
    {
        List.Clear();
        CurrentIndex = inc > 0 ? -1 : 0;
    }

    // Removals below this index move the cursor. When the current element itself goes, the one after it takes its
    // place: a forward walk must step back to meet it, a reverse walk has met it already.
    int Edge => inc > 0 ? CurrentIndex + 1 : CurrentIndex;

    void RequireIterating()
    {
        if (!IsIterating)
            throw new InvalidOperationException("Not iterating");
    }
}
