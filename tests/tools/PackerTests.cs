/*
 * Runs the packer on small content folders and reads the result back through the asset index. The
 * tests cover the pixels and data of pictures, the choice of pages, what a repeated run writes
 * again, and what happens on mistakes. Content and assets lie in one temporary folder per test, so
 * several calls of Pack in a test build upon each other.
 */
namespace Packing.Tests;

public sealed class PackerTests : IDisposable
{
    const string Square = "<svg xmlns='http://www.w3.org/2000/svg' width='9' height='9'><rect width='9' height='9'/></svg>";

    readonly string folder = Directory.CreateTempSubdirectory("pack").FullName;

    string Assets => Path.Combine(folder, "Assets");

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void A_drawing_becomes_a_picture_on_a_page()
    {
        Write("Pages.xml", "<Pages><Folder path='Town' density='2' touch='true'/></Pages>");
        // The drawing is red on its left half and a quarter opaque blue on its right. Its view box
        // starts at 100,50, which must come back as the origin.
        Write("Town/Prop.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" width="40" height="20" viewBox="100 50 40 20" data-border="1 2 3 4" data-edges="tile" data-pivot="0.25 0">
            <rect x="100" y="50" width="20" height="20" fill="#ff0000"/><rect x="120" y="50" width="20" height="20" fill="#0000ff" opacity=".25"/></svg>
            """);
        Pack();

        var index = AssetIndex.Open(Assets)!;
        var picture = index.Find("Town/Prop", AssetKind.Picture)!.Picture!;
        Assert.Equal((new Vector2(40, 20), new Vector2(100, 50), new Vector2(0.25f, 0)), (picture.Size, picture.Origin, picture.Pivot));
        // The second and fourth numbers of the border change places: 1 2 3 4 becomes 1, 4, 3, 2.
        Assert.Equal((new Vector4(1, 4, 3, 2), true, 2f), (picture.Border, picture.TileEdges, picture.Density));
        // Places are fractions of the picture. At 0.4 lies the solid red, at 0.6 the faint blue,
        // which doesn't count as touched.
        Assert.True(picture.Hits!.IsOpaque(new(0.4f, 0.9f)));
        Assert.False(picture.Hits.IsOpaque(new(0.6f, 0.9f)));

        var page = index.Pages[picture.Page];
        var pixels = new byte[page.Width * page.Height * 4];
        index.ReadPage(page, pixels);
        // Reads the four bytes of a pixel counted from the picture's corner; negative places reach
        // into the bleed around it.
        byte[] At(int x, int y) => pixels.AsSpan(((picture.Y + y) * page.Width + picture.X + x) * 4, 4).ToArray();
        // The bleed repeats the outermost pixels, so the corner beyond the picture is still red.
        Assert.Equal([255, 0, 0, 255], At(-page.Bleed, -page.Bleed));
        Assert.Equal([255, 0, 0, 255], At(39, 39));
        // At density 2 the 40 units are 80 pixels, so blue starts at column 40. Its opacity of
        // 0.25 gives 64 of 255, and blue is 64 as well because the colours are multiplied by their
        // opacity.
        Assert.Equal([0, 0, 64, 64], At(40, 0));
        Assert.Equal([0, 0, 64, 64], At(79 + page.Bleed, 20));
    }

    [Fact]
    public void A_fine_page_has_the_same_places_with_twice_the_pixels()
    {
        Write("Pages.xml", "<Pages density='1'><Folder path='Town' fine='true'/></Pages>");
        Write("Town/Other.svg", Square);
        // The red starts half a unit from the left. Only the fine page can show this sharply: its
        // column 0 is empty and column 1 is full.
        Write("Town/Prop.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='4' height='4'><rect x='0.5' width='3.5' height='4' fill='#ff0000'/></svg>");
        Pack();

        var index = AssetIndex.Open(Assets)!;
        var picture = index.Find("Town/Prop", AssetKind.Picture)!.Picture!;
        var page = index.Pages[picture.Page];
        // The index gives the size of the normal page, so the buffer needs twice the width and
        // twice the height.
        var pixels = new byte[page.Width * 2 * page.Height * 2 * 4];
        index.ReadFinePage(page, pixels);
        // The picture's place is doubled as well, while x and y already count fine pixels.
        byte Red(int x, int y) => pixels[((picture.Y * 2 + y) * page.Width * 2 + picture.X * 2 + x) * 4];
        // The bleed is twice as wide too. On the left it repeats the empty column, on the right
        // the red one.
        Assert.Equal([0, 0, 255, 255, 255], [Red(-2 * page.Bleed, 0), Red(0, 7), Red(1, 0), Red(7, 7), Red(7 + 2 * page.Bleed, 0)]);

        Write("Pages.xml", "<Pages density='1'/>");
        Pack();
        // Once the folder is no longer fine, the file of the fine page must not stay behind.
        Assert.Single(Directory.GetFiles(Path.Combine(Assets, "Pages")));
    }

    /// <summary>
    /// The added zeros turn the width of 12 into 1200, too large for a shared page.
    /// </summary>
    [Theory]
    [InlineData("", "", "Shared")]
    [InlineData("", "data-texture='repeat'", "Repeat")]
    [InlineData("00", "", "Clamp")]
    public void What_repeats_or_is_large_has_a_texture_of_its_own(string more, string attribute, string expected)
    {
        Write("Other.svg", Square);
        Write("This.svg", $"<svg xmlns='http://www.w3.org/2000/svg' width='12{more}' height='12' {attribute}/>");
        Pack();

        var index = AssetIndex.Open(Assets)!;
        var picture = index.Find("This", AssetKind.Picture)!.Picture!;
        var page = index.Pages[picture.Page];
        Assert.Equal(expected, page.Wrap.ToString());
        // A texture of its own is exactly as large as its picture, without bleed or spare room.
        Assert.Equal(page.Wrap != PageWrap.Shared, (page.Width, page.Height) == (picture.Width, picture.Height));
        Assert.Equal(page.Wrap == PageWrap.Shared, picture.Page == index.Find("Other", AssetKind.Picture)!.Picture!.Page);
    }

    [Fact]
    public void Only_what_changed_is_made_anew()
    {
        Write("A/One.svg", Square);
        Write("A/Two.svg", Square);
        Write("B/Three.svg", Square);
        Write("Text.a.csv", "ID\nTYPE\nx");
        Write("Text.b.csv", "ID\nTYPE\ny");
        Write("Menu.xml", "<Node/>");
        // Four things are written: a page for each of the folders A and B, the joined table and
        // the menu.
        Assert.Equal(4, Pack());
        Assert.Equal(0, Pack());

        // A new date with the same content is no change.
        File.SetLastWriteTimeUtc(Path.Combine(folder, "content", "Menu.xml"), DateTime.UnixEpoch);
        Assert.Equal(0, Pack());

        Write("Text.b.csv", "ID\nTYPE\nz");
        // One changed fragment makes the joined table anew, and nothing else.
        Assert.Equal(1, Pack());
        Assert.Equal("ID\nTYPE\nx\nz\n", File.ReadAllText(Path.Combine(Assets, "Text.csv")));

        File.Delete(Path.Combine(folder, "content", "A", "Two.svg"));
        File.Delete(Path.Combine(folder, "content", "Menu.xml"));
        // Only the page of folder A is written again; removing the menu doesn't count as writing.
        Assert.Equal(1, Pack());
        Assert.Equal(["A/One", "B/Three", "Text"], AssetIndex.Open(Assets)!.Entries.Select(entry => entry.Path));
        // The old page of folder A is gone, or there would be three files.
        Assert.Equal(2, Directory.GetFiles(Path.Combine(Assets, "Pages")).Length);
        Assert.False(File.Exists(Path.Combine(Assets, "Menu.xml")));
    }

    [Fact]
    public void Another_build_of_the_packer_makes_the_documents_anew_and_keeps_the_pages()
    {
        Write("One.svg", Square);
        Write("Menu.xml", "<Node/>");
        Assert.Equal(2, Pack());
        var state = Path.Combine(Assets, "Packed");
        // Pretends that another build has written the state, by changing its stamp and leaving the
        // rest.
        File.WriteAllText(state, File.ReadAllText(state).Replace(PackState.Stamp, "another"));
        // The one thing written is the menu, as the page is kept.
        Assert.Equal(1, Pack());
    }

    [Fact]
    public void A_few_pictures_get_a_small_page()
    {
        for (var i = 0; i < 9; i++) Write($"Part{i}.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='100' height='100'/>");
        Pack();
        var page = Assert.Single(AssetIndex.Open(Assets)!.Pages);
        // With 150 by 150 pixels for each picture, nine need 202,500 pixels. The limit of eleven
        // leaves room for bleed and gaps, but not for a page of some large fixed size.
        Assert.InRange(page.Width * page.Height, 9 * 150 * 150, 11 * 150 * 150);
    }

    [Fact]
    public void Mistakes_are_told_and_leave_the_assets_alone()
    {
        Write("Text.csv", "ID\nTYPE\nx");
        Pack();
        Write("Text.csv", "ID\nTYPE\ny");
        Write("Bad.svg", "<svg");
        Write("Twin.csv", "");
        Write("Twin.txt", "");
        Write("Odd.psd", "");

        var packer = new Packer(Path.Combine(folder, "content"), Assets);
        Assert.False(packer.Run());
        // Twin.csv and Twin.txt would get the same asset path, and only the second is named.
        Assert.Equal(["Bad.svg", "Odd.psd", "Twin.txt"], packer.Mistakes.Select(mistake => mistake.File));
        // The changed table is valid by itself, but one mistake anywhere holds back the whole run.
        Assert.Equal("ID\nTYPE\nx", File.ReadAllText(Path.Combine(Assets, "Text.csv")));
    }

    /// <summary>
    /// Packs, shows the packer's messages if that fails, and returns how many things were written.
    /// </summary>
    int Pack()
    {
        var packer = new Packer(Path.Combine(folder, "content"), Assets);
        Assert.True(packer.Run(), string.Join('\n', packer.Mistakes.Select(mistake => mistake.Message)));
        return packer.Written;
    }

    void Write(string file, string text)
    {
        var path = Path.Combine(folder, "content", file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
