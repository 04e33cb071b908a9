using System.Runtime.CompilerServices;

namespace Fixtures;

/// <summary>
/// What every fixture of the game stands on. It gives the test a folder, and at the end puts the game's static state back and fails
/// on every complaint that the test did not expect. A fixture starts the engine in its constructor and stops it in <see cref="Stop"/>.
/// </summary>
public abstract class GameFixture : IDisposable
{
    /// <summary>The game's static state before the first test of this process.</summary>
    static StaticState untouched = null!;

    static GameFixture? running;

    protected GameFixture()
    {
        // Nobody disposes a fixture whose constructor threw. That test has failed; its engine must not fail all that follow.
        if (running != null) Record.Exception(running.Dispose);
        running = this;
        Problems = new();
    }

    /// <summary>Warnings, errors and missed resources that the test has not taken yet.</summary>
    public Complaints Problems { get; }

    /// <summary>For the test's own content and saves; gone afterwards.</summary>
    public string Folder { get; } = Directory.CreateTempSubdirectory("test").FullName;

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        running = null;
        try
        {
            Problems.End(Stop);
        }
        finally
        {
            untouched.PutBack();
            Directory.Delete(Folder, true);
        }
    }

    protected abstract void Stop();

    /// <summary>Not with the first fixture: a test without one may have started the game before.</summary>
    [ModuleInitializer]
    internal static void KeepStaticState() => untouched = new();

    /// <summary>Writes a file into <see cref="Folder"/>; one without an extension is a template.</summary>
    protected void Write(string path, string text)
    {
        var file = Path.Combine(Folder, Path.HasExtension(path) ? path : path + ".xml");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
