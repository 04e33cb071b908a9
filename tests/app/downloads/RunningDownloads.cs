using System.Collections.Concurrent;
using Services;

namespace Tessaly.Tests;

/// <summary>Base class of tests that download and open content from a real server. <see cref="Restart"/> keeps only the files.</summary>
public abstract class RunningDownloads : GameFixture
{
    protected const string SOUNDS = "sounds";

    readonly ConcurrentQueue<string> requests = [];
    EngineHost host = null!;

    protected RunningDownloads()
    {
        Server = new(Served);
        Answer((_, answer) => answer);
        Start();
    }

    protected ContentServer Server { get; }
    protected string Served => Path.Combine(Folder, "served");
    protected string Copy => Path.Combine(Folder, "data/DLC/Bundles-Android");
    protected static AssetBundleModule Bundles => GameSystem.FindModule<AssetBundleModule>()!;

    protected static BundleWriter Bundle(string path = "Note", string xml = "<Node name='Note'/>") => new BundleWriter(ContentTests.Assets).AddXml(path, xml);

    protected static void Register(Module module) => GameSystem.RegisterModule(module, null, ModulePriority.Default);

    /// <summary>Sets how the answers to GET requests are changed, depending on the file's name.</summary>
    protected void Answer(Func<string, WebAnswer?, WebAnswer?> change) => Server.Meddle = (method, path, answer) =>
    {
        requests.Enqueue($"{method} {Path.GetFileName(path)}");
        return method == "GET" ? change(Path.GetFileName(path), answer) : answer;
    };

    /// <summary>Returns the requests since the last call.</summary>
    protected string Requests()
    {
        var all = string.Join(", ", requests);
        requests.Clear();
        return all;
    }

    /// <summary>Makes files on the server newer than any copy.</summary>
    protected void Touch(params string[] names)
    {
        foreach (var file in names.Select(name => Path.Combine(Served, name))) File.SetLastWriteTimeUtc(file, File.GetLastWriteTimeUtc(file).AddHours(1));
    }

    protected LoadedDLC.LoadState Load() => Ask(DLCModule.MakeBundleLoadRequest(Server.Address, "1.0")!).DLC!.State;

    protected bool Initialize()
    {
        bool? success = null;
        GameSystem.Dispatcher.RegisterHandler<BundleModule.Initialized>(msg => success = msg.Success);
        Bundles.Initialize();
        Until(() => success.HasValue);
        return success!.Value;
    }

    protected T Ask<T>(T request) where T : RequestBase
    {
        var isAnswered = false;
        request.Request(_ => isAnswered = true);
        Until(() => isAnswered);
        return request;
    }

    protected void Until(Func<bool> condition)
    {
        for (var frame = 0; !condition(); frame++)
        {
            Assert.True(frame < 60 * 60, $"it never came\n{Problems}");
            host.Step();
        }
    }

    protected void Restart()
    {
        End();
        Start();
    }

    protected override void Stop()
    {
        Server.Dispose();
        End();
    }

    void Start()
    {
        var options = Launch.GameOptions(["--headless", "--data", Path.Combine(Folder, "data")]);
        options.AssetsFolder = ContentTests.Assets;
        host = new(options);
        GameSystem.Initialize();
        var node = new SceneNode("Framework");
        EngineObject.KeepAcrossLoads(node);
        GameSystem.CoroutineProcessor = node.AddComponent<FirstCalls>();
        node.AddComponent<LastExecution>();
        foreach (var module in new Module[] { new HttpModule(), new DLCModule(), new AssetBundleModule() }) Register(module);
    }

    void End()
    {
        GameSystem.Cleanup();
        host.Dispose();
    }

    sealed class FirstCalls : ScriptComponent
    {
        protected override void OnUpdate() => GameSystem.Update();
    }
}
