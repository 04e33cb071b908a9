using Varnok.Model;

namespace Varnok.Tests;

/// <summary>Base class of tests with the game's storages in a folder of their own.</summary>
public abstract class SaveFiles : GameFixture
{
    /// <summary>The head of a saved file. The reader also accepts single quotes, which are easier to read in code.</summary>
    protected const string META = "'Meta': {'Version': 1, 'Timestamp': 637500000000000000}";

    protected SaveFiles()
    {
        Host = new EngineHost(new() { Headless = true, PersistentFolder = Folder });
        GameSystem.Initialize();
    }

    protected EngineHost Host { get; }

    protected override void Stop()
    {
        GameSystem.Cleanup();
        Host.Dispose();
    }

    /// <summary>Loads a storage as the game does at its start.</summary>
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

    /// <summary>Expects that a save was given up as damaged, for whatever reason.</summary>
    protected void ExpectDamage() => Assert.Contains(Problems.Take(), line => line.Contains("its content is damaged"));
}
