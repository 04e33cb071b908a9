/*
 * Runs the font packer on a made-up share folder, to check that a font is packed only together
 * with its licence. The packer keeps its knowledge in the assets folder between runs, so the order
 * of the calls matters.
 */
namespace Packing.Tests;

public sealed class FontPackerTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("fonts").FullName;

    string Packed => Path.Combine(folder, "Assets", BroughtFonts.FolderName);

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void A_font_is_packed_with_its_licence_or_named_once()
    {
        Install("fonts/opentype/dosis/Dosis-ExtraBold.otf", "letters");
        Assert.Contains("fonts-dosis", Pack());
        Assert.Empty(Pack());
        Assert.Empty(Directory.GetFiles(Packed, "Dosis*"));

        Install("doc/fonts-dosis/copyright", "terms");
        Assert.Empty(Pack());
        // Sorted by content, as the order of files in a folder isn't fixed.
        Assert.Equal(["letters", "terms"], Directory.GetFiles(Packed, "Dosis*").Select(File.ReadAllText).Order());
    }

    string[] Pack() => new FontPacker(Path.Combine(folder, "Assets"), Path.Combine(folder, "share")).Run();

    void Install(string name, string text)
    {
        var file = new FileInfo(Path.Combine(folder, "share", name));
        file.Directory!.Create();
        File.WriteAllText(file.FullName, text);
    }
}
