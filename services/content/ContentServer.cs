namespace Services;

/// <summary>Serves the files of one folder as "/PLATFORM/FILE" and "/PLATFORM/VERSION/FILE", and nothing outside it.</summary>
public sealed class ContentServer : IDisposable
{
    readonly string folder;
    readonly LoopbackServer server;

    public ContentServer(string folder)
    {
        this.folder = folder;
        server = new((method, path) => Meddle(method, path, Find(path)));
    }

    public string Address => server.Address;

    /// <summary>Sees every request, on any thread, and may answer otherwise: a way to try a server that goes wrong.</summary>
    public Func<string, string, WebAnswer?, WebAnswer?> Meddle { get; set; } = (_, _, answer) => answer;

    public void Dispose() => server.Dispose();

    WebAnswer? Find(string path)
    {
        if (path.Split('/') is not ["", var platform, .. var steps] || platform != BundleModule.PlatformString()) return null;
        return Read(steps) ?? Read(steps.Skip(1));
    }

    WebAnswer? Read(IEnumerable<string> steps)
    {
        var name = string.Join('/', steps);
        if (name != DLCMetaFile.FILENAME && !DLCMetaFile.IsContentPath(name)) return null;
        var file = new FileInfo(Path.Combine(folder, name));
        return file.Exists ? new(File.ReadAllBytes(file.FullName), file.LastWriteTimeUtc) : null;
    }
}
