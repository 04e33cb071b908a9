namespace Packing;

/// <summary>Pictures that share a set of pages, or one large picture alone.</summary>
sealed class PageGroup(string name, FolderSettings settings, ContentFile[] sources, Picture[] pictures)
{
    public const string Extension = ".page";
    const int PageSize = 2048;
    const int LargestShared = 1024;

    /// <summary>One bit of a hit mask stands for this many authored pixels each way.</summary>
    const int HitCell = 4;

    /// <summary>Changes with anything that these pages are made of, so a file of this name is never out of date.</summary>
    readonly string fileName = $"Pages/{(name == "" ? "Root" : name.Replace('/', '.'))}.{PackState.KeyOf(sources, DrawingStamp.Value + settings)}.";

    public long Pixels { get; } = pictures.Sum(picture => (long)picture.Width * picture.Height);

    public static bool IsLarge(Picture picture) => picture.Wrap != PageWrap.Shared || Math.Max(picture.Width, picture.Height) > LargestShared;

    /// <summary>The pages of the last time, when they still are right.</summary>
    public BuiltPages? Find(AssetIndex? old)
    {
        if (old == null)
            return null;
        var pages = old.Pages.Where(page => page.File.StartsWith(fileName, StringComparison.Ordinal)).ToArray();
        return pages.Length == 0 || !pages.All(page => File.Exists(Path.Combine(old.Folder, page.File)))
            ? null
            : new(pages, [.. old.Entries.Where(entry => entry.Picture is { } picture && pages.Contains(old.Pages[picture.Page]))
                .Select(entry => (entry, old.Pages[entry.Picture!.Page]))]);
    }

    public BuiltPages Build(string assets)
    {
        var large = pictures is [var only] && IsLarge(only);
        var bleed = large ? 0 : settings.Bleed;
        var (pages, places) = large ? Alone(pictures[0]) : Shared();

        var pixels = pages.Select(page => new byte[page.Width * page.Height * 4]).ToArray();
        var entries = new AssetEntry[pictures.Length];
        Parallel.For(0, pictures.Length, i =>
        {
            var drawn = pictures[i].Draw();
            var place = places[i];
            Put(pictures[i], drawn, pixels[place.Page], pages[place.Page].Width, place, bleed);
            entries[i] = Describe(pictures[i], place, settings.Touch ? HitsOf(pictures[i], drawn) : null);
        });
        for (var i = 0; i < pages.Length; i++)
            PageFile.Write(Path.Combine(assets, pages[i].File), pages[i].Width, pages[i].Height, pixels[i]);
        return new(pages, [.. entries.Select((entry, i) => (entry, pages[places[i].Page]))]);
    }

    (AssetPage[], PageLayout.Place[]) Alone(Picture picture) =>
        ([new(FileOf(0), picture.Width, picture.Height, picture.Wrap == PageWrap.Repeat ? PageWrap.Repeat : PageWrap.Clamp, 0)], [default]);

    (AssetPage[], PageLayout.Place[]) Shared()
    {
        var (layout, places) = PageLayout.Tightest([.. pictures.Select(picture => (picture.Width, picture.Height))], PageSize, settings.Bleed);
        var pages = Enumerable.Range(0, layout.PageCount)
            .Select(i => new AssetPage(FileOf(i), layout.SizeOf(i).Width, layout.SizeOf(i).Height, PageWrap.Shared, settings.Bleed));
        return ([.. pages], places);
    }

    string FileOf(int page) => $"{fileName}{page}{Extension}";

    // The outermost pixels go on into the bleed, so that smoothing at an edge finds its own colour.
    static void Put(Picture picture, byte[] drawn, byte[] page, int pageWidth, PageLayout.Place place, int bleed)
    {
        for (var y = -bleed; y < picture.Height + bleed; y++)
        {
            var row = drawn.AsSpan(Math.Clamp(y, 0, picture.Height - 1) * picture.Width * 4, picture.Width * 4);
            var target = page.AsSpan(((place.Y + y) * pageWidth + place.X - bleed) * 4, (picture.Width + 2 * bleed) * 4);
            row.CopyTo(target[(bleed * 4)..]);
            for (var x = 0; x < bleed; x++)
            {
                row[..4].CopyTo(target[(x * 4)..]);
                row[^4..].CopyTo(target[((bleed + picture.Width + x) * 4)..]);
            }
        }
    }

    static AssetEntry Describe(Picture picture, PageLayout.Place place, HitMask? hits) => new()
    {
        Path = picture.Path,
        Kind = AssetKind.Picture,
        Picture = new()
        {
            Page = place.Page,
            X = place.X,
            Y = place.Y,
            Width = picture.Width,
            Height = picture.Height,
            Size = picture.Size,
            Pivot = picture.Pivot,
            Origin = picture.Origin,
            Border = picture.Border,
            TileEdges = picture.TileEdges,
            Hits = hits,
        },
    };

    static HitMask HitsOf(Picture picture, byte[] drawn)
    {
        int columns = Math.Max(1, (int)picture.Size.X / HitCell), rows = Math.Max(1, (int)picture.Size.Y / HitCell);
        var bits = new byte[(columns * rows + 7) / 8];
        for (var y = 0; y < picture.Height; y++)
            for (var x = 0; x < picture.Width; x++)
            {
                // Shadows and light are less than half opaque.
                if (drawn[(y * picture.Width + x) * 4 + 3] < 128)
                    continue;
                var bit = y * rows / picture.Height * columns + x * columns / picture.Width;
                bits[bit >> 3] |= (byte)(1 << (bit & 7));
            }
        return new(columns, rows, bits);
    }
}

/// <summary>Pages and the pictures on them; the page numbers are given when the index is put together.</summary>
sealed record BuiltPages(AssetPage[] Pages, (AssetEntry Entry, AssetPage Page)[] Pictures);
