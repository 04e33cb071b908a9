/*
 * Checks the helpers for files and folders against real files. The test class is created anew for
 * each test, so each works in its own temporary folder, which Dispose removes.
 */
namespace Quorin.Tests;

public sealed class FileTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("files").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void A_folder_is_copied_also_where_its_own_path_comes_again_below_it()
    {
        var (from, to) = (In("a"), In("copy"));
        // Puts the source's own path, without its root, below the source: /tmp/a gives
        // /tmp/a/backup/tmp/a/1.txt. A copy that replaced the source path wherever it occurs would
        // end up in the wrong place.
        var deep = Path.Join("backup", from[Path.GetPathRoot(from)!.Length..], "1.txt");
        // The folders don't exist yet, so WriteAllText has to create them.
        FileEx.WriteAllText(Path.Combine(from, deep), "1");
        FileEx.WriteAllText(Path.Combine(from, "2.txt"), "2");
        FileEx.CopyFolder(from, to, overwrite: true, includeSubfolder: true);
        Assert.Equal(("1", "2"), (FileEx.ReadAllText(Path.Combine(to, deep)), FileEx.ReadAllText(Path.Combine(to, "2.txt"))));
    }

    [Fact]
    public void Numbered_names_fill_the_first_gap()
    {
        foreach (var name in (string[])["Scr0000.png", "Scr0002.png", "keep.txt"]) FileEx.WriteAllText(In(name), "");
        Assert.Equal(In("Scr0001.png"), PathEx.AssureUniqueFilePath(folder, "Scr", ".png"));
        // Numbers 0 to 10 are now taken without a gap, so the next is 11.
        for (var number = 0; number <= 10; number++) FileEx.WriteAllText(In($"Scr{number:0000}.png"), "");
        Assert.Equal(In("Scr0011.png"), PathEx.AssureUniqueFilePath(folder, "Scr", ".png"));
        Assert.True(DirectoryEx.DeleteFiles(folder, "*.png", recursive: false));
        Assert.Equal([In("keep.txt")], Directory.GetFiles(folder));
    }

    [Fact]
    public void What_is_missing_reads_as_none()
    {
        Assert.Null(FileEx.ReadAllText(In("none")));
        Assert.False(FileEx.Delete(In("none")));
        Assert.False(DirectoryEx.Delete(In("none"), true));
    }

    string In(string path) => Path.Combine(folder, path);
}
