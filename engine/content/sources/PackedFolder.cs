/*
 * Looks resources up in the index and reads their bytes through it. Sprites share one texture for
 * each page and show a part of it, while a picture wanted as a texture of its own is copied out
 * when its page is shared. The page textures and the bytes of the last page cut from are held
 * weakly, so they can be collected and are then read again.
 */
namespace Engine;

/// <summary>Reads packed content. Pages of pictures are read when they are first drawn, so a headless run reads none.</summary>
internal sealed class PackedFolder(AssetIndex index) : ContentSource
{
    readonly WeakReference<Texture2D>?[] pages = new WeakReference<Texture2D>?[index.Pages.Count];

    // The page that was last read to copy a picture out of it: often several pictures of one page follow, on any thread.
    static volatile WeakReference<PagePixels>? lastCut;

    sealed record PagePixels(AssetPage Page, byte[] Bytes);

    public bool HasAny(string path) => !index.All(path).IsEmpty || index.PicturesIn(path) != null;
    public override bool Has(string path, AssetKind kind) => index.Find(path, kind) != null;
    public override string? RootElementOf(string path) => index.Find(path, AssetKind.Xml)?.RootElement;

    public override IEnumerable<string> XmlPaths => index.Entries.Where(entry => entry.Kind == AssetKind.Xml).Select(entry => entry.Path);

    public override LoadedFile? Read(string path, AssetKind kind) =>
        index.Find(path, kind) is { } entry ? new(path + entry.Extension, index.ReadBytes(entry)) : null;

    public override Sprite? ReadSprite(string path)
    {
        if (index.Find(path, AssetKind.Picture)?.Picture is not { } picture) return null;
        var page = index.Pages[picture.Page];
        var (width, height) = ((float)page.Width, (float)page.Height);
        // The picture's Y counts from the top of the page, the part from the bottom and in
        // fractions. A picture 64 high at Y 0 of a page 256 high begins at 1 - 64 / 256 = 0.75.
        var part = new Rect(picture.X / width, 1 - (picture.Y + picture.Height) / height, picture.Width / width, picture.Height / height);
        return new(PageTexture(picture.Page), new(Vector2.Zero, picture.Size), part)
        {
            Pivot = picture.Pivot, Origin = picture.Origin, Border = picture.Border, TileEdges = picture.TileEdges, HitMask = picture.Hits,
        };
    }

    public override Texture? ReadTexture(string path)
    {
        if (index.Find(path, AssetKind.Picture)?.Picture is not { } picture) return null;
        var page = index.Pages[picture.Page];
        return page.Wrap != PageWrap.Shared ? PageTexture(picture.Page) : new Texture2D(picture.Width, picture.Height, pixels => CutOut(page, picture, pixels.Span));
    }

    public override IEnumerable<string>? PicturesIn(string folder) => index.PicturesIn(folder)?.Select(entry => entry.Path);

    Texture2D PageTexture(int number)
    {
        // A page texture is made anew when its slot is empty, when the old one was collected, or
        // when it no longer converts to true.
        if (pages[number] is { } known && known.TryGetTarget(out var present) && present) return present;
        var page = index.Pages[number];
        var texture = new Texture2D(page.Width, page.Height, pixels => index.ReadPage(page, pixels), mips: true,
            page.HasFine ? pixels => index.ReadFinePage(page, pixels) : null)
        {
            Name = page.File, Wrap = page.Wrap == PageWrap.Repeat ? WrapMode.Repeat : WrapMode.Clamp,
        };
        pages[number] = new(texture);
        return texture;
    }

    void CutOut(AssetPage page, PackedPicture picture, Span<byte> pixels)
    {
        if (lastCut?.TryGetTarget(out var whole) != true || whole!.Page != page)
        {
            whole = new(page, new byte[page.Width * page.Height * 4]);
            index.ReadPage(page, whole.Bytes);
            // Set only after the bytes are read, so no other thread sees a half-filled page.
            lastCut = new(whole);
        }
        // Rows of the page can be longer than those of the picture, so each is copied by itself: X
        // 10 and Y 2 on a page 256 wide begin at byte (2 * 256 + 10) * 4 = 2088.
        for (var row = 0; row < picture.Height; row++)
            whole.Bytes.AsSpan(((picture.Y + row) * page.Width + picture.X) * 4, picture.Width * 4).CopyTo(pixels[(row * picture.Width * 4)..]);
    }
}
