/*
 * Runs the content check over the packed assets together with three assemblies, and passes only if
 * it reports no problem. The Assets path found here also serves other test classes that start an
 * engine host.
 */
using Tessaly.Checks;

namespace Tessaly.Tests;

public class ContentTests
{
    /// <summary>The build of the program packs the content beside it.</summary>
    static string Assets
    {
        get
        {
            var own = new DirectoryInfo(AppContext.BaseDirectory);
            // Both programs build into sibling folders with equal last names: from out/Tests/debug
            // this gives out/Tessaly/debug/Assets.
            return Path.Combine(own.Parent!.Parent!.FullName, "Tessaly", own.Name, "Assets");
        }
    }

    [Fact]
    public void Everything_packed_can_be_read_and_every_template_placed()
    {
        var folder = Directory.CreateTempSubdirectory("check").FullName;
        try
        {
            var options = new HostOptions { Headless = true, AssetsFolder = Assets, PersistentFolder = folder };
            options.Assemblies.AddRange([typeof(Quorin.FrameworkAssembly).Assembly, typeof(Varnok.GameAssembly).Assembly, typeof(CheckContent).Assembly]);
            Assert.Empty(ContentCheck.Problems(options));
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }
}
