namespace Engine;

/// <summary>A texture full of letters. They stand on shelves, each for letters of similar height.</summary>
internal sealed class GlyphPage
{
    /// <summary>No power of two, like the pages of pictures: see <see cref="PictureMemory"/>.</summary>
    public const int Size = 2040;
    const int Step = 8;

    readonly FreeSpans rows = new(Size);
    readonly List<Shelf> shelves = [];

    public Texture2D Texture { get; } = new(Size, Size, null) { Name = "Letters", HideFlags = HideFlags.KeepLoaded };

    public bool TryPlace(int width, int height, out int x, out int y)
    {
        var wanted = (height + Step - 1) / Step * Step;
        foreach (var shelf in shelves)
        {
            // A much higher shelf is left to higher letters.
            if (shelf.Height < wanted || shelf.Height > wanted + wanted / 4 + Step) continue;
            if ((x = shelf.Free.Take(width)) < 0) continue;
            y = shelf.Y;
            return true;
        }
        x = 0;
        y = rows.Take(wanted);
        if (y < 0) return false;
        var added = new Shelf(y, wanted);
        shelves.Add(added);
        x = added.Free.Take(width);
        return true;
    }

    public void Free(int x, int y, int width)
    {
        for (var i = 0; i < shelves.Count; i++)
        {
            var shelf = shelves[i];
            if (shelf.Y != y) continue;
            shelf.Free.Give(x, width);
            if (!shelf.Free.IsAllFree) return;
            rows.Give(shelf.Y, shelf.Height);
            shelves.RemoveAt(i);
            return;
        }
    }

    sealed record Shelf(int Y, int Height)
    {
        public FreeSpans Free { get; } = new(Size);
    }
}
