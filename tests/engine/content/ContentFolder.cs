/*
 * Gives a test a temporary content folder with a running engine on it. The constructor writes the
 * files and starts the host, Write changes content later, and Dispose ends the host and removes
 * the folder.
 */
namespace Engine.Tests;

/// <summary>Starts a headless engine with a few files of content that a test writes.</summary>
sealed class ContentFolder : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("content").FullName;
    readonly List<string> lines = [];

    public ContentFolder(params ReadOnlySpan<(string Path, string Text)> files)
    {
        foreach (var (path, text) in files) Write(path, text);
        // Listens before the host is created, so that complaints about the content during the
        // start are caught as well.
        EngineConsole.LineWritten += Note;
        var options = new HostOptions { Headless = true, PersistentFolder = Path.Combine(folder, "data") };
        options.ContentFolders.Add(folder);
        options.Assemblies.Add(typeof(ContentFolder).Assembly);
        Host = new(options);
    }

    public EngineHost Host { get; }

    /// <summary>Warnings, errors and exceptions that were logged since the start.</summary>
    public IReadOnlyList<string> Complaints => lines;

    public void Write(string path, string text)
    {
        var file = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    public void Dispose()
    {
        // The host ends first, while its folder still exists and its last messages are still
        // heard. The event is static and would otherwise keep this object alive.
        Host.Dispose();
        EngineConsole.LineWritten -= Note;
        Directory.Delete(folder, true);
    }

    void Note(string text, string stackTrace, LineKind kind)
    {
        if (kind != LineKind.Log) lines.Add(text);
    }
}
