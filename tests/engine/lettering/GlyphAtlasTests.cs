namespace Engine.Tests;

public sealed class GlyphAtlasTests : IDisposable
{
    readonly EngineHost host = new(new() { Headless = true, PersistentFolder = Path.GetTempPath() });

    public void Dispose() => host.Dispose();

    [Fact]
    public void Full_pages_drop_what_nobody_shows_longest_unused_first()
    {
        Assert.SkipWhen(FontFace.FindFor('가') == null, "No font with Korean letters is installed");
        var face = FontFace.FindFor('가')!;
        var (shown, oldest) = (Take('가'), Take('나'));
        GlyphAtlas.Release(oldest);

        // With a height of 200 pixels, about a hundred letters fill a page.
        var newest = oldest;
        for (var letter = '다'; letter < '다' + 300; letter++) GlyphAtlas.Release(newest = Take(letter));
        Assert.Equal(1, GlyphAtlas.PageCount);
        Assert.Same(shown, Take('가'));
        Assert.Same(newest, Take((char)('다' + 299)));
        Assert.NotSame(oldest, Take('나'));

        // Letters that are shown are never removed, so the rest needs a second page.
        for (var letter = '다'; letter < '다' + 150; letter++) Take(letter);
        Assert.Equal(2, GlyphAtlas.PageCount);

        Glyph Take(char letter)
        {
            var key = new GlyphKey(face.Id, face.Find(letter)!.Glyph, 200 * 4, 0, false, false);
            return GlyphAtlas.Find(key) ?? GlyphAtlas.Add(key, GlyphPainter.Paint(face, key));
        }
    }
}
