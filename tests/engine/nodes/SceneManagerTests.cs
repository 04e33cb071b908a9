/*
 * Checks how scenes are loaded beside or instead of one another, on a headless host. The
 * constructor writes two small scene files to a temporary folder, then creates the host on it and
 * loads the first. The tests start a load and step the host until the load should be through.
 */
namespace Engine.Tests.Nodes;

public sealed class SceneManagerTests : IDisposable
{
    readonly string content = Directory.CreateTempSubdirectory("scenes").FullName;
    readonly EngineHost host;

    public SceneManagerTests()
    {
        Directory.CreateDirectory(Path.Combine(content, "Scenes"));
        foreach (var name in (string[])["First", "Second"])
            File.WriteAllText(Path.Combine(content, "Scenes", name + ".xml"), $"""<Scene><Node name="{name}Root"/></Scene>""");
        HostOptions options = new() { Headless = true };
        options.ContentFolders.Add(content);
        host = new(options);
        host.LoadFirstScene("First");
    }

    public void Dispose()
    {
        host.Dispose();
        Directory.Delete(content, true);
    }

    [Fact]
    public void A_scene_waits_until_it_may_enter_and_merges_into_another()
    {
        Assert.Null(SceneManager.LoadAsync("Unknown", true));
        var load = SceneManager.LoadAsync("Second", true)!;
        load.AllowActivation = false;
        for (var i = 0; i < 3; i++) host.Step();
        // Three steps would be enough to finish, yet the load stops at 0.9 and its nodes can't be
        // found until activation is allowed.
        Assert.Equal((0.9f, false), (load.Progress, load.IsDone));
        Assert.Null(SceneNode.Find("SecondRoot"));

        load.AllowActivation = true;
        host.Step();
        Assert.True(load.IsDone);
        var root = SceneNode.Find("SecondRoot")!;
        Assert.Equal((2, "First", "Second"), (SceneManager.Count, SceneManager.Active.Name, root.Scene.Name));
        SceneManager.Merge(root.Scene, SceneManager.Active);
        // Merging moves the root itself, not a copy, and the emptied scene no longer counts, so 2
        // becomes 1.
        Assert.Equal((1, "First"), (SceneManager.Count, root.Scene.Name));
        Assert.Same(root, SceneNode.Find("SecondRoot"));
    }

    [Fact]
    public void Another_scene_replaces_all_but_what_is_kept()
    {
        var kept = new SceneNode("kept");
        EngineObject.KeepAcrossLoads(kept);
        SceneManager.LoadAsync("Second", false);
        for (var i = 0; i < 3; i++) host.Step();
        Assert.Null(SceneNode.Find("FirstRoot"));
        Assert.Same(kept, SceneNode.Find("kept"));
        Assert.Equal((1, "Second"), (SceneManager.Count, SceneManager.Active.Name));
        // A node created without a parent belongs to the active scene.
        Assert.Same(SceneManager.Active, new SceneNode().Scene);
    }
}
