using System.Runtime.CompilerServices;

namespace Fixtures;

/// <summary>
/// Base class of all fixtures of the game. It gives the test a folder. At the end it restores the game's static state, and fails if there
/// are complaints that the test didn't expect. Subclasses start the engine in their constructor and stop it in <see cref="Stop"/>.
/// </summary>
public abstract class GameFixture : IDisposable
{
    /// <summary>The game's static state before the first test of this process.</summary>
    static StaticState untouched = null!;

    static GameFixture? running;

    protected GameFixture()
    {
        // A fixture whose constructor fails isn't disposed of by anybody. Its engine has to end here, or all following tests would fail
        // too.
        if (running != null) Record.Exception(running.Dispose);
        running = this;
        Problems = new();
    }

    /// <summary>The warnings, errors and missing resources that the test hasn't taken yet.</summary>
    public Complaints Problems { get; }

    /// <summary>The folder for the test's own content and saves, which is deleted at the end.</summary>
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

    /// <summary>Remembers the static state before any test runs, as one without a fixture may come first.</summary>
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
