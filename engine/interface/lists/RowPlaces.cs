namespace Engine;

/// <summary>The lengths and places of all rows of a list. Rows that were never shown count as long as the template.</summary>
internal sealed class RowPlaces
{
    readonly List<float> lengths = [];
    readonly List<float> starts = [];
    bool holds;

    public float Spacing { get; set; }
    public int Count => lengths.Count;

    /// <summary>The length of the whole list, without a gap after the last row.</summary>
    public float Total => Count == 0 ? 0 : Math.Max(Start(Count - 1) + lengths[^1], 0);

    public void Reset(int count, float length)
    {
        lengths.Clear();
        for (var i = 0; i < count; i++) lengths.Add(length);
        holds = false;
    }

    public void Insert(int index, float length)
    {
        lengths.Insert(index, length);
        holds = false;
    }

    public void RemoveAt(int index)
    {
        lengths.RemoveAt(index);
        holds = false;
    }

    /// <summary>Sets the length of a row; true when it was another one before.</summary>
    public bool SetLength(int index, float length)
    {
        if (lengths[index] == length) return false;
        lengths[index] = length;
        holds = false;
        return true;
    }

    public float Length(int index) => lengths[index];

    /// <summary>The distance of a row from the beginning of the list.</summary>
    public float Start(int index)
    {
        if (!holds) AddUp();
        return starts[index];
    }

    /// <summary>The index of the last row that begins at or before a place.</summary>
    public int At(float place)
    {
        if (!holds) AddUp();
        var found = starts.BinarySearch(place);
        return Math.Clamp(found >= 0 ? found : ~found - 1, 0, Math.Max(Count - 1, 0));
    }

    void AddUp()
    {
        starts.Clear();
        var start = 0f;
        foreach (var length in lengths)
        {
            starts.Add(start);
            // A row that is scaled to nothing has no gap, either.
            if (length > 0) start += length + Spacing;
        }
        holds = true;
    }
}
