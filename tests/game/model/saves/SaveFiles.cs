using Varnok.Model;

namespace Varnok.Tests;

/// <summary>The game's storages over a folder of their own.</summary>
public abstract class SaveFiles : GameFixture
{
    /// <summary>The reader takes single quotes, too, which are easier on the eye here.</summary>
    protected const string META = "'Meta': {'Version': 1, 'Timestamp': 637500000000000000}";

    readonly List<string> lines = [];

    protected SaveFiles()
    {
        EngineConsole.LineWritten += Keep;
        Host = new EngineHost(new() { Headless = true, PersistentFolder = Folder });
        GameSystem.Initialize();
    }

    protected EngineHost Host { get; }
    protected string Console => string.Join('\n', lines);

    protected override void Stop()
    {
        GameSystem.Cleanup();
        Host.Dispose();
        EngineConsole.LineWritten -= Keep;
    }

    /// <summary>Loads as the game does at its start.</summary>
    protected static StorageModule<T> Start<T>() where T : LocalStorage, new()
    {
        var module = new StorageModule<T>();
        GameSystem.RegisterModule(module, null, ModulePriority.Default);
        return module;
    }

    protected static T Start<T>(string text) where T : LocalStorage, new()
    {
        File.WriteAllText(new T().FullPath, text);
        return Start<T>().Storage;
    }

    protected static T StartWithBody<T>(string members) where T : LocalStorage, new() => Start<T>($"{{{META}, 'Body': {{{members}}}}}");

    protected static void End(Module module) => GameSystem.UnregisterModule(module);

    void Keep(string text, string stackTrace, LineKind kind) => lines.Add(text);
}
