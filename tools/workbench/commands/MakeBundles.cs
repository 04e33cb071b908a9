/*
 * Passes the folder from the command line and the workbench's assets to BundleSet, which does the
 * writing.
 */
namespace Workbench;

[Command("--make-bundles DIR", "writes what a content server gives out: the sounds, the manifest and their list")]
static class MakeBundles
{
    public static int Run(Arguments arguments)
    {
        Services.BundleSet.Write(arguments.MakeFolder("--make-bundles"), Launch.Assets);
        return 0;
    }
}
