/*
 * Drives the scene and file modules through a headless host. Requests are only queued or started
 * by the calls; the work advances as Frames runs the loop, so each test alternates between asking,
 * running frames and checking. The handlers below add scene messages to the trace, whose order is
 * what the scene tests compare.
 */
namespace Quorin.Tests;

/// <summary>Tests loading scenes and files, which takes several frames.</summary>
public sealed class LoadingTests : GameOverContent
{
    readonly List<string> trace = [];
    readonly SceneLoadModule scenes = new();

    public LoadingTests() : base(
        ("Scenes/Main.xml", "<Scene><Node name=\"Main\"/></Scene>"),
        ("Scenes/Sounds.xml", "<Scene><Node name=\"Sounds\"/></Scene>"),
        ("Scenes/Town.xml", "<Scene><Node name=\"Town\"/></Scene>"))
    {
        Host.LoadFirstScene("Main");
        GameSystem.RegisterModule(scenes, null, ModulePriority.Default);
        GameSystem.RegisterModule(new FileLoadModule(), null, ModulePriority.Default);
        // Without this the Handler methods would get no messages and the trace would miss them.
        GameSystem.Dispatcher.RegisterMethods(this);
    }

    [Handler] void Handle(SceneLoadModule.LoadStarted msg) => trace.Add("started " + msg.SceneName);
    [Handler] void Handle(SceneLoadModule.LoadCompleted msg) => trace.Add((msg.Success ? "completed " : "failed ") + msg.SceneName);

    /// <summary>
    /// Plays whole frames by hand: the host steps first, then the phases of GameSystem follow in
    /// their order within a frame.
    /// </summary>
    void Frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            Host.Step();
            GameSystem.BeginFixedUpdate();
            GameSystem.EndFixedUpdate();
            GameSystem.Update();
            GameSystem.LastUpdate();
            GameSystem.LateUpdate();
            GameSystem.EndFrame();
            GameSystem.OnDisplaying();
        }
    }

    [Fact]
    public void Loads_run_one_at_a_time_the_urgent_ones_first()
    {
        // The module is idle, so Sounds starts within the call and isn't displaced by more urgent
        // requests. Of those waiting, Town with priority 5 precedes Nowhere with 1, and the
        // failure is reported like any other end.
        scenes.Load("Sounds", additive: true);
        scenes.Load("Nowhere", priority: 1, additive: true);
        scenes.Load("Town", priority: 5, additive: true);
        Assert.Equal(["started Sounds"], trace);
        Frames(10);
        Assert.Equal(["started Sounds", "completed Sounds", "started Town", "completed Town", "started Nowhere", "failed Nowhere"], trace);
        Assert.True(SceneNode.Find("Main") != null && SceneNode.Find("Town") != null);

        // Destroying the nodes leaves their scenes loaded but empty; removing those leaves just
        // Main.
        EngineObject.DestroyNow(SceneNode.Find("Town"));
        EngineObject.DestroyNow(SceneNode.Find("Sounds"));
        SceneManagerEx.RemoveEmptyScenes();
        Assert.Equal(1, SceneManager.Count);
    }

    [Fact]
    public void A_scene_stands_by_until_it_is_applied()
    {
        var request = new SceneLoadModule.LoadRequest { SceneName = "Town", Additive = true, StandBy = true, OnStandBy = _ => trace.Add("stands by") };
        request.Request(reply => trace.Add("replied " + reply.Success));
        // Nothing stands by yet, so there is nothing to apply.
        Assert.False(scenes.Apply());
        Frames(10);
        Assert.Equal(["started Town", "stands by"], trace);
        // While the scene stands by, its nodes can't be found, and neither the reply nor the
        // completed message has come.
        Assert.Null(SceneNode.Find("Town"));
        Assert.True(scenes.Apply());
        Frames(2);
        Assert.Equal(["started Town", "stands by", "replied True", "completed Town"], trace);
        Assert.NotNull(SceneNode.Find("Town"));
    }

    [Fact]
    public void Files_are_written_and_read_beside_the_loop()
    {
        var file = Path.Combine(Directory.CreateDirectory(Application.PersistentFolder).FullName, "note.txt");
        Assert.True(Ask(new FileLoadModule.WriteTextRequest { Path = file, Data = "größer" }).Success);
        Assert.Equal("größer"u8.ToArray(), File.ReadAllBytes(file));
        Assert.Equal("größer", Ask(new FileLoadModule.ReadTextRequest { Path = file }).Data);

        // The added character makes a path at which no file exists; the error arrives in the
        // request instead of being thrown.
        var missing = Ask(new FileLoadModule.ReadBytesRequest { Path = file + "?" });
        Assert.False(missing.Success);
        Assert.IsType<FileNotFoundException>(missing.Exception);
    }

    /// <summary>
    /// Sends a request and plays frames until its reply comes, for at most ten seconds. The reply
    /// must not come within the call itself. The results are in the request object, which is
    /// therefore returned.
    /// </summary>
    T Ask<T>(T request) where T : FileLoadModule.ModuleRequestBase
    {
        var isReplied = false;
        request.Request(_ => isReplied = true);
        Assert.False(isReplied);
        Assert.True(SpinWait.SpinUntil(() => { Frames(1); return isReplied; }, TimeSpan.FromSeconds(10)));
        return request;
    }
}
