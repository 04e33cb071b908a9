namespace Services;

/// <summary>Serves the files of one folder, and nothing outside it, as "/PLATFORM/FILE" and "/PLATFORM/VERSION/FILE".</summary>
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

    /// <summary>Called on any thread with each request and its answer; may replace that, to try out a faulty server.</summary>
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
