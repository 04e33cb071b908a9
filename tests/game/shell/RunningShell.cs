namespace Varnok.Tests;

/// <summary>The framework and some modules over a headless engine with a small interface. A frame takes 0.02 seconds.</summary>
/// <remarks>A warning or error fails the test, unless it takes it with <see cref="Complained"/>.</remarks>
public abstract class RunningShell : IDisposable
{
    const float FRAME = 0.02f;

    /// <summary>Top of any dialog's template.</summary>
    protected const string DIALOG = "<DispatcherNodeComponent/><CanvasGroup/>";

    static readonly (string, string)[] commonFiles =
    [
        ("Sounds/Snapshots/Snapshot", "<SoundSnapshot/>"),
        ("CSV/Text/Text.csv", """
            ID,KO,English,EN,ZH_CN,ZH_TW,DE,FR,ES
            TYPE,string,string,string,string,string,string,string,string
            yes,네,Yes,Yes,,,Ja,Oui,
            no,아니요,No,No,,,Nein,Non,
            desc_requestDelayed,Slow,,,,,,,
            desc_bundleLoadFail,Broken,,,,,,,
            """),
    ];

    readonly string folder = Directory.CreateTempSubdirectory("shell").FullName;
    readonly List<string> complaints = [];
    readonly EngineHost host;

    protected RunningShell(params ReadOnlySpan<(string Path, string Text)> files)
    {
        foreach (var (path, text) in (ReadOnlySpan<(string, string)>)[.. commonFiles, .. files])
        {
            var file = Path.Combine(folder, Path.HasExtension(path) ? path : path + ".xml");
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
        EngineConsole.Printed += Keep;
        var options = new HostOptions { Headless = true, PersistentFolder = Path.Combine(folder, "data") };
        options.ContentFolders.Add(folder);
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

    /// <summary>What happened, in the words of the test.</summary>
    protected List<string> Trace { get; } = [];

    public virtual void Dispose()
    {
        GameSystem.Cleanup();
        host.Dispose();
        EngineConsole.Printed -= Keep;
        Directory.Delete(folder, true);
        GC.SuppressFinalize(this);
        Assert.Equal("", Complained());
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

    /// <summary>The person pulls at the window.</summary>
    protected void Resize(int width, int height)
    {
        var window = (HeadlessBackEnd)host.BackEnd;
        (window.Width, window.Height) = (width, height);
    }

    /// <summary>Everything since the last call, in one line.</summary>
    protected string Told()
    {
        var text = string.Join(", ", Trace);
        Trace.Clear();
        return text;
    }

    /// <summary>The warnings and errors since the last call.</summary>
    protected string Complained()
    {
        var text = string.Join('\n', complaints);
        complaints.Clear();
        return text;
    }

    void Keep(LineKind kind, string text)
    {
        if (kind != LineKind.Log) complaints.Add(text);
    }

    /// <summary>What the start-up component does each frame, without a recipe for the start.</summary>
    [RunOrder(-1000)]
    sealed class FirstCalls : ScriptComponent
    {
        protected internal override void OnFixedUpdate() => GameSystem.BeginFixedUpdate();
        protected internal override void OnUpdate() => GameSystem.Update();
    }
}
