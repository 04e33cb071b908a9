namespace Engine;

/// <summary>Keeps the letters drawn so far. Those that a text shows stay; when pages are full, the longest unused ones make room.</summary>
internal static class GlyphAtlas
{
    static readonly Dictionary<GlyphKey, Glyph> Glyphs = [];
    static readonly List<GlyphPage> Pages = [];
    static readonly LinkedList<Glyph> Unused = [];

    public static int PageCount => Pages.Count;

    /// <summary>Takes a letter into use if it has been drawn already; null otherwise.</summary>
    public static Glyph? Find(in GlyphKey key)
    {
        if (!Glyphs.TryGetValue(key, out var glyph)) return null;
        if (glyph.Unused.List != null) Unused.Remove(glyph.Unused);
        glyph.Users++;
        return glyph;
    }

    /// <summary>Puts the letter that was painted last onto a page, and takes it into use.</summary>
    public static Glyph Add(in GlyphKey key, Glyph painted)
    {
        if (painted.Width > 0) Place(painted);
        (painted.Key, painted.Users) = (key, 1);
        return Glyphs[key] = painted;
    }

    public static void Release(Glyph glyph)
    {
        if (--glyph.Users == 0 && glyph.Page != null) Unused.AddLast(glyph.Unused);
    }

    static void Place(Glyph glyph)
    {
        int x, y;
        while (true)
        {
            foreach (var page in Pages)
                if (page.TryPlace(glyph.Width + 2, glyph.Height + 2, out x, out y))
                {
                    glyph.Page = page;
                    (glyph.X, glyph.Y) = (x + 1, y + 1);
                    page.Texture.Write(x, y, glyph.Width + 2, glyph.Height + 2, GlyphPainter.Pixels);
                    return;
                }
            if (Unused.First is { } oldest) Drop(oldest.Value);
            else Pages.Add(new());
        }
    }

    public static void Clear()
    {
        Glyphs.Clear();
        Pages.Clear();
        Unused.Clear();
    }

    static void Drop(Glyph glyph)
    {
        Unused.Remove(glyph.Unused);
        Glyphs.Remove(glyph.Key);
        glyph.Page!.Free(glyph.X - 1, glyph.Y - 1, glyph.Width + 2);
    }
}
