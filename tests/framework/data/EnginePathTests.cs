/*
 * Checks how EnginePath turns project paths into resource, asset and full paths, and how it joins
 * file paths and web addresses. All but the last test are plain tables; that one starts engine
 * hosts in temporary folders, because the full path depends on the running host.
 */
namespace Quorin.Tests;

public class EnginePathTests
{
    /// <summary>
    /// The folder is found in any case and with either separator. Only the last extension is cut:
    /// "a.b.txt" becomes "a.b".
    /// </summary>
    [Theory]
    [InlineData("Assets/Varnok/Resources/Town/Sale.json", "Town/Sale")]
    [InlineData(@"assets\RESOURCES\a.b.txt", "a.b")]
    [InlineData("Assets/Town/Sale.json", null)]
    public void A_resource_is_named_by_what_follows_its_folder(string projectPath, string? expected) =>
        Assert.Equal(expected, EnginePath.ProjectToResourcePath(projectPath));

    /// <summary>
    /// The first path decides the separator, and the second one does if the first has none. A
    /// second path that starts at the root replaces the first.
    /// </summary>
    [Theory]
    [InlineData("a/b", @"c\d", "a/b/c/d")]
    [InlineData(@"a\b", "c/d", @"a\b\c\d")]
    [InlineData("a", @"b\c", @"a\b\c")]
    [InlineData("a/b", "/c", "/c")]
    public void Joined_paths_keep_their_kind_of_separator(string path1, string path2, string expected) =>
        Assert.Equal(expected, EnginePath.Combine(path1, path2));

    [Theory]
    [InlineData("http://host/dlc", "/x64/List.txt")]
    [InlineData("http://host/dlc/", "x64/List.txt")]
    public void An_address_never_loses_its_host(string address, string path) =>
        Assert.Equal("http://host/dlc/x64/List.txt", EnginePath.WebCombine(address, path));

    [Theory]
    [InlineData("assets/Town/X.json", "Town/X.json")]
    [InlineData("Assets", "")]
    [InlineData("Logs/Log.txt", null)]
    public void Asset_paths_begin_below_the_data_folder(string projectPath, string? expected) =>
        Assert.Equal(expected, EnginePath.ProjectToAssetPath(projectPath));

    [Fact]
    public void A_program_that_may_not_write_beside_itself_writes_beside_the_saves()
    {
        var folder = Directory.CreateTempSubdirectory("paths").FullName;
        var (blocked, saves) = (Path.Combine(folder, "a file"), Path.Combine(folder, "saves"));
        // A file stands where the program's folder would be, so no Logs folder can be created
        // below it.
        File.WriteAllText(blocked, "");
        Assert.Equal(Path.Combine(folder, "Logs", "Log.txt"), LogOfProgramIn(folder));
        Assert.Equal(Path.Combine(saves, "Logs", "Log.txt"), LogOfProgramIn(blocked));
        Directory.Delete(folder, true);

        string LogOfProgramIn(string home)
        {
            // The path is worked out while the host lives; the host is then disposed before the
            // next one starts.
            using var host = new EngineHost(new() { Headless = true, AssetsFolder = Path.Combine(home, "Assets"), PersistentFolder = saves });
            return EnginePath.ProjectToFullPath("Logs/Log.txt");
        }
    }
}
