/*
 * Runs the checks of the packed content and expects them to find nothing, and tries the search for
 * unused drawings on a tiny made-up project. All tests share the options built in the constructor,
 * which point to the packed assets. A temporary folder serves both as the place for saved data and
 * as the root of the made-up project, and is deleted after each test.
 */
namespace Tessaly.Tests;

public sealed class ContentTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("check").FullName;
    readonly HostOptions options;

    public ContentTests()
    {
        options = new HostOptions { Headless = true, AssetsFolder = Assets, MoreAssetsFolders = { Launch.OwnAssets }, PersistentFolder = folder };
        options.Assemblies.AddRange([typeof(Quorin.FrameworkAssembly).Assembly, typeof(Varnok.GameAssembly).Assembly, typeof(CheckContent).Assembly]);
    }

    /// <summary>The folder with the packed content, which the build puts beside the program.</summary>
    internal static string Assets
    {
        get
        {
            // Goes two folders up and down again into the folder of the same name: a program in
            // out/Tests/debug finds out/Tessaly/debug/Assets.
            var own = new DirectoryInfo(AppContext.BaseDirectory);
            return Path.Combine(own.Parent!.Parent!.FullName, "Tessaly", own.Name, "Assets");
        }
    }

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void Everything_packed_can_be_read_and_every_template_placed() => Assert.Empty(ContentCheck.Problems(options));

    [Fact]
    public void Code_asks_for_nothing_that_is_missing() => Assert.Empty(CheckContent.MissingForCode(options));

    [Fact]
    public void A_drawing_is_unused_when_its_name_cannot_even_be_put_together()
    {
        // Each call builds a name in another way. Yarn_Wool is unused because the enum has only
        // Red, cap because only hat stands in the table, and lamp_dark because only "_lit" is
        // appended; any number fits after Step.
        Write("game/Yarn.cs", """enum Color { Red } Load("Tile/Yarn_" + color); Load($"Tile/Step{count}"); Load("UI/" + row.Icon); Load(sprite + "_lit");""");
        Write("content/CSV/Shop.csv", "first,hat,2");
        Write("content/UI/Lamp.xml", """<Image sprite="UI/lamp"/>""");
        string[] shown = ["Tile/Yarn_Red", "Tile/Step3", "UI/hat", "UI/lamp", "UI/lamp_lit"], unused = ["Tile/Yarn_Wool", "UI/cap", "UI/lamp_dark"];
        foreach (var name in shown.Concat(unused)) Write($"content/{name}.svg", "");
        Assert.Equal(unused.Select(name => $"{Path.Combine(folder, "content", name)}.svg: nothing shows this drawing"), UnusedDrawings.Find(folder));
    }

    void Write(string name, string text)
    {
        var file = Path.Combine(folder, name);
        // The names contain folders, which WriteAllText would not create.
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    [Fact]
    public async Task Every_class_for_templates_can_be_looked_at_before_it_is_needed()
    {
        using var host = new EngineHost(options);
        // There is nothing to compare: the test passes when learning the classes ends without an
        // exception.
        await Resources.LearnClasses();
    }
}
