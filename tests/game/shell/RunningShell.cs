namespace Varnok.Tests;

/// <summary>Base class of tests with some of the game's modules in a headless engine. A frame takes 0.02 seconds.</summary>
/// <remarks>A warning or error fails the test, unless the test reads it with <see cref="Complained"/>.</remarks>
public abstract class RunningShell : GameFixture
{
    const float FRAME = 0.02f;

    /// <summary>The components that every dialog's template begins with.</summary>
    protected const string DIALOG = "<DispatcherNodeComponent/><CanvasGroup/>";

    static readonly (string, string)[] commonFiles =
    [
        ("Sounds/Snapshots/Snapshot", "<SoundSnapshot/>"),
        ("CSV/Text/Text.csv", DataContent.Csv("Text", "KO,EN,DE,FR",
            "yes,네,Yes,Ja,Oui", "no,아니요,No,Nein,Non", "desc_requestDelayed,Slow,,,", "desc_bundleLoadFail,Broken,,,")),
    ];

    readonly EngineHost host;

    protected RunningShell(params ReadOnlySpan<(string Path, string Text)> files)
    {
        foreach (var (path, text) in (ReadOnlySpan<(string, string)>)[.. commonFiles, .. files]) Write(path, text);
        var options = new HostOptions { Headless = true, PersistentFolder = Path.Combine(Folder, "data") };
        options.ContentFolders.Add(Folder);
        options.Assemblies.AddRange([typeof(GameSystem).Assembly, typeof(GameAssembly).Assembly]);
        host = new EngineHost(options);
        GameSystem.Initialize();
        GameDB.TextTable.LoadCSV("CSV/Text/Text");
        host.LoadFirstScene("Shell");
        new SceneNode(SoundModule.PLAYLIST_CONTROLLER_NAME).AddComponent<PlaylistController>();
        foreach (var sound in (string[])["PopupOpen", "PopupClose", "ButtonClick"]) new SceneNode(sound).AddComponent<SoundGroup>();
        var node = new SceneNode("Framework");
        GameSystem.CoroutineProcessor = node.AddComponent<FirstCalls>();
        node.AddComponent<LastExecution>();
    }

    /// <summary>What has happened so far, in the words of the test.</summary>
    protected List<string> Trace { get; } = [];

    protected override void Stop()
    {
        GameSystem.Cleanup();
        host.Dispose();
    }

    protected static T Register<T>() where T : Module, new()
    {
        var module = new T();
        GameSystem.RegisterModule(module, null, ModulePriority.Default);
        return module;
    }

    protected void Frames(int count)
    {
        for (var i = 0; i < count; i++) host.Step(FRAME);
    }

    protected void Seconds(float seconds) => Frames((int)MathF.Round(seconds / FRAME));

    protected void Resize(int width, int height) => host.Resize(width, height);

    /// <summary>Returns everything that has happened since the last call, in one line.</summary>
    protected string Told()
    {
        var text = string.Join(", ", Trace);
        Trace.Clear();
        return text;
    }

    /// <summary>Returns the warnings and errors since the last call.</summary>
    protected string Complained() => string.Join('\n', Problems.Take());

    /// <summary>Replaces the start-up component, which would need a recipe for the start.</summary>
    [RunOrder(-1000)]
    sealed class FirstCalls : ScriptComponent
    {
        protected internal override void OnFixedUpdate() => GameSystem.BeginFixedUpdate();
        protected internal override void OnUpdate() => GameSystem.Update();
    }
}
