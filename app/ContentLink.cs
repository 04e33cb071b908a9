using Services;

namespace Tessaly;

/// <summary>Makes the game's bundles and serves them from inside this program, when "BundlePath" is set to "embedded".</summary>
sealed class ContentLink : Module
{
    const string PATH_KEY = "BundlePath", EMBEDDED = "embedded", FOLDER = "ContentServer";

    ContentServer? server;

    public override void OnRegistered()
    {
        if (!GameSystem.IsConfigOn("DLCDownload") || GameSystem.Config[PATH_KEY] != EMBEDDED) return;
        var folder = Path.Combine(Application.PersistentFolder, FOLDER);
        BundleSet.Write(folder, Application.DataFolder);
        server = new(folder);
        GameSystem.Config.Set(PATH_KEY, server.Address);
    }

    public override void OnUnregistering() => server?.Dispose();
}
