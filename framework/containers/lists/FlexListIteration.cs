namespace Quorin;

/// <summary>
/// Iterates over a list that changes meanwhile, without skipping or repeating an element. All changes must go through this object.
/// </summary>
/// <example><code>for (iteration.Begin(); !iteration.End(); iteration.Next()) Use(iteration.Current);</code></example>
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

    /// <summary>Whether the iteration is over. When it is, this also closes it, so that <see cref="Begin"/> may be called again.</summary>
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

    /// <summary>Removes all matches. The predicate runs twice on elements up to the current one, and must give the same answer.</summary>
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

    /// <summary>Empties the list; the iteration ends at its next step.</summary>
    public void Clear()
    {
        List.Clear();
        CurrentIndex = inc > 0 ? -1 : 0;
    }

    // Removing an element below this index moves the cursor back. That includes the current element when walking forward, as the element
    // after it takes its place and must still be visited; walking backward, that one has been visited already.
    int Edge => inc > 0 ? CurrentIndex + 1 : CurrentIndex;

    void RequireIterating()
    {
        if (!IsIterating)
            throw new InvalidOperationException("Not iterating");
    }
}
