namespace Quorin;

/// <summary>
/// Handlers in the order in which they run. A dispatch walks the array it found when it began; while one may be walking,
/// a change moves the list to another array.
/// </summary>
sealed class HandlerList
{
    // Arrays that were left during a dispatch; used again when none runs any more.
    readonly List<HandlerBase[]> leftArrays = [];
    int arrayNumber;
    HandlerBase[]? spareArray;

    public HandlerBase[] Items { get; private set; } = new HandlerBase[4];
    public int Count { get; private set; }

    /// <param name="walkNumber">Number of the latest dispatch, or 0 when none is running.</param>
    public void Add(HandlerBase handler, int walkNumber)
    {
        MakeOwn(walkNumber, Count + 1);
        var index = Count;
        while (index > 0 && Items[index - 1].Desc.Priority > handler.Desc.Priority) index--;
        Array.Copy(Items, index, Items, index + 1, Count - index);
        Items[index] = handler;
        Count++;
    }

    public void RemoveAt(int index, int walkNumber)
    {
        MakeOwn(walkNumber, Count);
        Count--;
        Array.Copy(Items, index + 1, Items, index, Count - index);
        Items[Count] = null!;
    }

    public int IndexOf(DelegateInfo info, HandlerDesc desc)
    {
        for (var i = 0; i < Count; i++)
            if (Items[i].Matches(info, desc))
                return i;
        return -1;
    }

    public int IndexOf(HandlerBase handler) => Array.IndexOf(Items, handler, 0, Count);

    /// <summary>Empties a list that no running dispatch walks.</summary>
    public void Clear(int walkNumber)
    {
        Array.Clear(Items, 0, Count);
        Count = 0;
        arrayNumber = walkNumber;
    }

    /// <summary>No dispatch walks any more.</summary>
    public void EndWalk()
    {
        if (leftArrays.Count == 0) return;
        foreach (var left in leftArrays)
            if (left.Length == Items.Length)
                spareArray = left;
        if (spareArray != null) Array.Clear(spareArray);
        leftArrays.Clear();
    }

    /// <summary>Moves to another array when a dispatch walks this one or it is too small.</summary>
    void MakeOwn(int walkNumber, int capacity)
    {
        var isWalked = walkNumber != 0 && walkNumber != arrayNumber;
        if (!isWalked && capacity <= Items.Length) return;
        var old = Items;
        Items = TakeArray(capacity <= old.Length ? old.Length : old.Length * 2);
        Array.Copy(old, Items, Count);
        arrayNumber = walkNumber;
        if (isWalked) leftArrays.Add(old);
    }

    HandlerBase[] TakeArray(int length)
    {
        var spare = spareArray;
        spareArray = null;
        return spare?.Length == length ? spare : new HandlerBase[length];
    }
}
