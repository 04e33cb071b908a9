namespace Packing;

/// <summary>A set of pages with the pictures that share it, or a single large picture.</summary>
sealed class PageGroup(string name, FolderSettings settings, ContentFile[] sources, Picture[] pictures)
{
    public const string Extension = ".page";
    const int PageSize = 2048;
    const int LargestShared = 1024;

    /// <summary>The width and height of a hit mask's cell, in pixels of the original drawing.</summary>
    const int HitCell = 4;

    /// <summary>The beginning of the pages' file names. It changes with all that they are made of, so no file is out of date.</summary>
    readonly string fileName = $"Pages/{(name == "" ? "Root" : name.Replace('/', '.'))}.{PackState.KeyOf(sources, DrawingStamp.Value + settings)}.";

    public long Pixels { get; } = pictures.Sum(picture => (long)picture.Width * picture.Height);

    public static bool IsLarge(Picture picture) => picture.Wrap != PageWrap.Shared || Math.Max(picture.Width, picture.Height) > LargestShared;

    /// <summary>Finds the pages of the last time; null when they must be drawn anew.</summary>
    public BuiltPages? Find(AssetIndex? old)
    {
        if (old == null)
            return null;
        var pages = old.Pages.Where(page => page.File.StartsWith(fileName, StringComparison.Ordinal)).ToArray();
        return pages.Length == 0 || !pages.SelectMany(page => page.Files).All(file => File.Exists(Path.Combine(old.Folder, file)))
            ? null
            : new(pages, [.. old.Entries.Where(entry => entry.Picture is { } picture && pages.Contains(old.Pages[picture.Page]))
                .Select(entry => (entry, old.Pages[entry.Picture!.Page]))]);
    }

    public BuiltPages Build(string assets)
    {
        var large = pictures is [var only] && IsLarge(only);
        var bleed = large ? 0 : settings.Bleed;
        var (pages, places) = large ? Alone(pictures[0]) : Shared();

        var entries = new AssetEntry[pictures.Length];
        for (var i = 0; i < pages.Length; i++)
        {
            var page = pages[i];
            Draw(page.File, scale: 1, (picture, drawn) =>
                entries[picture] = Describe(pictures[picture], places[picture], settings.Touch ? HitsOf(pictures[picture], drawn) : null));
            if (page.HasFine) Draw(page.FineFile, scale: 2);

            void Draw(string file, int scale, Action<int, byte[]>? describe = null)
            {
                var (width, height) = (page.Width * scale, page.Height * scale);
                var pixels = new byte[width * height * 4];
                Parallel.ForEach(Enumerable.Range(0, pictures.Length).Where(picture => places[picture].Page == i), picture =>
                {
                    var drawn = pictures[picture].Draw(scale);
                    Put(pictures[picture], drawn, pixels, width, places[picture], bleed, scale);
                    describe?.Invoke(picture, drawn);
                });
                PageFile.Write(Path.Combine(assets, file), width, height, pixels);
            }
        }
        return new(pages, [.. entries.Select((entry, i) => (entry, pages[places[i].Page]))]);
    }

    (AssetPage[], PageLayout.Place[]) Alone(Picture picture) =>
        ([new(FileOf(0), picture.Width, picture.Height, picture.Wrap == PageWrap.Repeat ? PageWrap.Repeat : PageWrap.Clamp, 0, settings.Fine)], [default]);

    (AssetPage[], PageLayout.Place[]) Shared()
    {
        var (layout, places) = PageLayout.Tightest([.. pictures.Select(picture => (picture.Width, picture.Height))], PageSize, settings.Bleed);
        var pages = Enumerable.Range(0, layout.PageCount)
            .Select(i => new AssetPage(FileOf(i), layout.SizeOf(i).Width, layout.SizeOf(i).Height, PageWrap.Shared, settings.Bleed, settings.Fine));
        return ([.. pages], places);
    }

    string FileOf(int page) => $"{fileName}{page}{Extension}";

    // The outermost pixels are repeated around the picture, so that smoothing at its edge finds no other colour.
    static void Put(Picture picture, byte[] drawn, byte[] page, int pageWidth, PageLayout.Place place, int bleed, int scale)
    {
        var (left, top, width, height) = (place.X * scale, place.Y * scale, picture.Width * scale, picture.Height * scale);
        bleed *= scale;
        for (var y = -bleed; y < height + bleed; y++)
        {
            var row = drawn.AsSpan(Math.Clamp(y, 0, height - 1) * width * 4, width * 4);
            var target = page.AsSpan(((top + y) * pageWidth + left - bleed) * 4, (width + 2 * bleed) * 4);
            row.CopyTo(target[(bleed * 4)..]);
            for (var x = 0; x < bleed; x++)
            {
                row[..4].CopyTo(target[(x * 4)..]);
                row[^4..].CopyTo(target[((bleed + width + x) * 4)..]);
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
                // Shadows and light are less than half opaque and don't count.
                if (drawn[(y * picture.Width + x) * 4 + 3] < 128)
                    continue;
                var bit = y * rows / picture.Height * columns + x * columns / picture.Width;
                bits[bit >> 3] |= (byte)(1 << (bit & 7));
            }
        return new(columns, rows, bits);
    }
}

/// <summary>Pages and the pictures on them. The pictures get their page numbers later, when the index is put together.</summary>
sealed record BuiltPages(AssetPage[] Pages, (AssetEntry Entry, AssetPage Page)[] Pictures);
