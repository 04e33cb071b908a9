/*
 * Plays effects from small templates that the constructor writes into the test's own folder. The
 * host reads that folder, so the templates are written before it starts, and the game system is
 * initialized before the parent nodes are created. Each test spawns an effect, lets time pass with
 * Run and looks at the nodes. Stop cleans up the game before the host that it runs on.
 */
namespace Varnok.Tests;

public sealed class EffectTests : GameFixture
{
    const string SPARK = "FX/Template/Spark";

    readonly EngineHost host;

    public EffectTests()
    {
        Write(SPARK, "<Node name=\"Spark\"/>");
        Write("Stage/Highlight", "<Node><SpriteRenderer/></Node>");
        Write("Stage/Fragment/Chips", """<Node><Node pos="0.1 0"><SpriteRenderer/></Node><Node pos="9 0" scale="2 2 1"><SpriteRenderer/></Node></Node>""");
        Write("Stage/Fragment/ClearCoinEffect", "<Node><Node><SpriteRenderer/></Node><Node><SpriteRenderer/></Node><Node><SpriteRenderer/></Node></Node>");
        var options = new HostOptions { Headless = true, Seed = 1, PersistentFolder = Path.Combine(Folder, "data") };
        options.ContentFolders.Add(Folder);
        host = new(options);
        GameSystem.Initialize();
        SceneNodeEx.Create("2DRoot", (string?)null);
        SceneNodeEx.Create("Background", "2DRoot");
    }

    protected override void Stop()
    {
        GameSystem.Cleanup();
        host.Dispose();
    }

    [Fact]
    public void An_effect_is_given_back_as_it_was()
    {
        var ends = 0;
        // The odd rotation and scale, and the sorting order set below, must leave no trace when
        // the pool hands out the same node again.
        var player = FXPlayer.Spawn(SPARK, Vector3.One, 30, 2, "2DRoot");
        var node = player.Fx!.Node;
        player.SetSortingOrder(5);
        player.SetActionOnCleanup(() => ends++);
        // A spawned effect stays hidden until it is run.
        Assert.False(node.ActiveInHierarchy);
        player.RunAndDespawn(1);
        Run(0.5f);
        Assert.True(node.ActiveInHierarchy);
        // The later call replaces the earlier one.
        player.Despawn(0.1f);
        // This reaches 0.7 s: past the new end at 0.6 s, but before the old one at 1 s.
        Run(0.2f);
        Assert.Equal((1, false), (ends, player.IsInitialized));

        var next = FXPlayer.Spawn(SPARK, Vector3.Zero, "2DRoot").Fx!;
        Assert.Same(node, next.Node);
        Assert.Equal((Vector3.One, Quaternion.Identity), (next.LocalScale, next.LocalRotation));
        Assert.Null(node.GetComponent<SortingGroup>());
    }

    /// <summary>
    /// With an action at 0.3 s, nothing has run at 0.2 s and one run is counted at 0.6 s. An action
    /// at 5 s is brought forward to the end at 1 s: none at 0.9 s, one at 2 s.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 0.4f)]
    [InlineData(5, 1.1f)]
    public void An_action_runs_once_and_never_later_than_the_end(float actionTime, float before)
    {
        var runs = 0;
        FXPlayer.Spawn(SPARK, Vector3.Zero, "2DRoot").RunAndDespawnWithAction(1, () => runs++, actionTime);
        Run(Math.Min(actionTime, 1) - 0.1f);
        Assert.Equal(0, runs);
        Run(before);
        Assert.Equal(1, runs);
        Run(2);
        Assert.Equal(1, runs);
    }

    [Fact]
    public void A_missing_effect_harms_nobody()
    {
        const string missing = "FX/Template/MissingOnPurpose";
        Assert.Null(FXPlayer.PlayOneShot(missing, Vector3.Zero, 1, "2DRoot"));
        // Unlike PlayOneShot, Spawn returns a player even without an effect, and calls to it must
        // do nothing.
        var player = FXPlayer.Spawn(missing, Vector3.Zero, "2DRoot");
        player.Run();
        player.SetScale(2);
        player.RunAndDespawn(1);
        Assert.False(player.IsInitialized);
        Problems.Expect(missing);
    }

    [Fact]
    public void Debris_flies_and_is_laid_out_anew_for_the_next_time()
    {
        var template = Fragment.Launch("Chips", Vector3.Zero)!.Template!;
        Run(0.3f);
        Assert.NotEqual(0.1f, template.GetChild(0).LocalPosition.X);
        // This part is too far away to be blown aside, so it only falls.
        Assert.Equal(9, template.GetChild(1).LocalPosition.X);
        // By now the debris has been put away, and the position and scale of its parts are those
        // of the template again.
        Run(2);
        Assert.False(template.Node.ActiveInHierarchy);
        Assert.Equal((0.1f, new Vector3(2, 2, 1)), (template.GetChild(0).LocalPosition.X, template.GetChild(1).LocalScale));
    }

    [Fact]
    public void As_many_coins_fly_as_are_asked_for_whatever_flew_before()
    {
        // The template holds three coins, so 25 shows 3, and even 0 shows 1. The last case proves
        // that coins hidden by an earlier launch come back.
        foreach (var (asked, shown) in new[] { (25, 3), (2, 2), (0, 1), (3, 3) })
        {
            var coins = ClearCoinEffect.Launch(asked, Vector3.Zero)!.Template!;
            Assert.Equal(shown, Enumerable.Range(0, coins.ChildCount).Count(i => coins.GetChild(i).Node.ActiveInHierarchy));
            Run(2);
        }
    }

    [Fact]
    public void A_highlight_glows_softly_and_frees_itself()
    {
        var highlight = EntityPool<Highlight>.SpawnSetup()!;
        highlight.ShowKeep(new(2, 1), 0.2f, 0);
        Run(1);
        var sprite = SceneNodeEx.Find("2DRoot/Background")!.Transform.GetChild(0).GetComponent<SpriteRenderer>()!;
        Assert.Equal((0.4f, new PointI(2, 1)), (sprite.Color.a, Coordinates.GetCell(sprite.Transform)));
        highlight.Stop(0.5f);
        // The highlight takes 0.5 s to stop, so it still lives after 0.4 s and is free after 0.6
        // s.
        Run(0.4f);
        Assert.True(highlight.IsInitialized);
        Run(0.2f);
        Assert.False(highlight.IsInitialized);
    }

    /// <summary>
    /// Plays whole frames in a fixed order, with the highlights updated between the scheduler's two
    /// passes. It may overrun by part of a frame, so the tests keep some distance from the moments
    /// they check.
    /// </summary>
    void Run(float seconds)
    {
        for (var end = Time.Now + seconds; Time.Now < end;)
        {
            host.Step();
            GameSystem.ChoreScheduler.PreUpdate();
            EntitySystem.Update<Highlight>();
            GameSystem.ChoreScheduler.Update();
            GameSystem.ChoreScheduler.EndFrame();
        }
    }
}
