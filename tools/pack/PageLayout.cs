namespace Packing;

/// <summary>Arranges rectangles on square pages: the highest first, each where it leaves the least room beside it.</summary>
sealed class PageLayout(int pageSize, int bleed)
{
    // The free rectangles of each page, as large as possible, so that they overlap each other.
    readonly List<List<Area>> pages = [];
    readonly List<(int Width, int Height)> used = [];

    public readonly record struct Place(int Page, int X, int Y);

    readonly record struct Area(int Left, int Top, int Right, int Bottom)
    {
        public int Width => Right - Left;
        public int Height => Bottom - Top;
        public bool Overlaps(Area other) => Left < other.Right && other.Left < Right && Top < other.Bottom && other.Top < Bottom;
        public bool Contains(Area other) => Left <= other.Left && Top <= other.Top && Right >= other.Right && Bottom >= other.Bottom;
    }

    public int PageCount => pages.Count;

    /// <summary>The used part of a page, as columns and rows, and a little more where a side would be a power of two.</summary>
    public (int Width, int Height) SizeOf(int page) => (WithoutPowers(used[page].Width), WithoutPowers(used[page].Height));

    /// <summary>Arranges rectangles on the smallest page that holds all, to save memory, else on several of the largest size.</summary>
    public static (PageLayout Layout, Place[] Places) Tightest(IReadOnlyList<(int Width, int Height)> sizes, int largestPage, int bleed)
    {
        const int Step = 64;
        var longest = sizes.Max(size => Math.Max(size.Width, size.Height)) + 3 * bleed;
        var least = Math.Max(longest, (int)Math.Sqrt(sizes.Sum(size => (long)size.Width * size.Height)));
        for (var side = least; ; side += Step)
        {
            var layout = new PageLayout(Math.Min(side, largestPage), bleed);
            var places = layout.Arrange(sizes);
            if (layout.PageCount == 1 || side >= largestPage)
                return (layout, places);
        }
    }

    /// <summary>Returns a place for each size: its first pixel, inside of the repeated edge.</summary>
    public Place[] Arrange(IReadOnlyList<(int Width, int Height)> sizes)
    {
        var places = new Place[sizes.Count];
        foreach (var i in Enumerable.Range(0, sizes.Count).OrderByDescending(i => Math.Max(sizes[i].Height, sizes[i].Width)).ThenByDescending(i => sizes[i].Width))
            places[i] = Add(WithBleed(sizes[i].Width), WithBleed(sizes[i].Height));
        return places;
    }

    // Rounded up to whole multiples of the bleed, so that the page can be halved without mixing neighbours.
    int WithBleed(int length) => (length + 3 * bleed - 1) / bleed * bleed;

    // Without a graphics card, a page with such a side needs drawing programs of its own, which take long to compile in mid play.
    int WithoutPowers(int length) => int.IsPow2(length) ? length + bleed : length;

    Place Add(int width, int height)
    {
        for (var page = 0; ; page++)
        {
            if (page == pages.Count)
            {
                pages.Add([new(0, 0, pageSize, pageSize)]);
                used.Add(default);
            }
            if (BestFor(width, height, pages[page]) is not { } free)
                continue;
            var taken = new Area(free.Left, free.Top, free.Left + width, free.Top + height);
            Take(taken, pages[page]);
            used[page] = (Math.Max(used[page].Width, taken.Right), Math.Max(used[page].Height, taken.Bottom));
            return new(page, taken.Left + bleed, taken.Top + bleed);
        }
    }

    static Area? BestFor(int width, int height, List<Area> free)
    {
        Area? best = null;
        var least = (int.MaxValue, 0);
        foreach (var area in free)
        {
            int beside = area.Width - width, below = area.Height - height;
            var rest = (Math.Min(beside, below), Math.Max(beside, below));
            if (beside < 0 || below < 0 || rest.CompareTo(least) >= 0)
                continue;
            best = area;
            least = rest;
        }
        return best;
    }

    static void Take(Area taken, List<Area> free)
    {
        var cut = free.Where(taken.Overlaps).ToArray();
        free.RemoveAll(taken.Overlaps);
        foreach (var area in cut)
            foreach (var rest in (Area[])
                [area with { Right = taken.Left }, area with { Left = taken.Right }, area with { Bottom = taken.Top }, area with { Top = taken.Bottom }])
                if (rest.Width > 0 && rest.Height > 0 && !free.Any(other => other.Contains(rest)))
                {
                    free.RemoveAll(rest.Contains);
                    free.Add(rest);
                }
    }
}
