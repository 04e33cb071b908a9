/*
 * Checks the life of pooled nodes made from the Arrow template: Spawn takes one out, Despawn
 * resets it and puts it back, and unloading drops the pool. Nodes made by Instantiate stay outside
 * the pool, and Smart.Cleanup picks the right way to release either kind. The Pointing component
 * in the template records spawning and despawning in the static trace.
 */
namespace Quorin.Tests;

public sealed class TemplatePoolTests : GameOverContent
{
    /// <summary>
    /// Static because the template creates Pointing, which has no reference to the test. xUnit
    /// builds a new test object for each test, so the constructor has to clear what the last one
    /// left.
    /// </summary>
    static readonly List<string> trace = [];

    public TemplatePoolTests() : base(("Arrow.xml", """
        <Node name="Arrow" pos="7 7" rot="90">
          <Pointing/>
          <Node name="Head"><InputAssistant/> <TagComponent/></Node>
        </Node>
        """)) => trace.Clear();

    /// <summary>This has to be public, so that the template finds it.</summary>
    public sealed class Pointing : ScriptComponent
    {
        void OnSpawn() => trace.Add("spawn");
        void OnDespawn() => trace.Add("despawn");
    }

    [Fact]
    public void An_instance_comes_back_clean()
    {
        var sky = new SceneNode("Sky");
        var first = TemplatePool.Spawn("Arrow", "Sky", "North")!;
        var second = TemplatePool.Spawn("Arrow", "Sky")!;
        EngineAssistant.SetReceiver(first.FindChild("Head")!, this);
        TagComponent.SetTag(first.FindChild("Head")!, this);
        first.Transform.LocalPosition = new(3, 4, 5);

        // The second goes back before the first, which leaves the first on top for the next Spawn.
        TemplatePool.Despawn(second);
        TemplatePool.Despawn(first.Transform);
        Assert.Equal("Sky", Tree(sky));
        Assert.Equal(2, TemplatePool.PoolCount("Arrow"));

        // The last instance that was returned is used first. It is inactive, at its parent's origin and without traces of its last use.
        Assert.Same(first, TemplatePool.Spawn("Arrow", sky.Transform));
        // The new Spawn gives no name, so the node still has North from its first use.
        Assert.Equal("Sky\n  -North\n    Head", Tree(sky));
        // The template itself says 7 7 and 90 degrees, so these values are neither the template's
        // nor those of the last use.
        Assert.Equal((Vector3.Zero, Quaternion.Identity), (first.Transform.LocalPosition, first.Transform.LocalRotation));
        Assert.Null(EngineAssistant.GetReceiver(first.FindChild("Head")!));
        Assert.Null(TagComponent.GetTag(first.FindChild("Head")!));
        Assert.Equal(["spawn", "spawn", "despawn", "despawn", "spawn"], trace);
    }

    [Fact]
    public void Mistakes_are_named_and_change_nothing()
    {
        var spawned = TemplatePool.Spawn("Arrow", null, "Spawned")!;
        TemplatePool.Despawn(spawned);
        TemplatePool.Despawn(spawned);
        TemplatePool.Despawn(TemplatePool.Instantiate("Arrow", null, "Own")!);
        TemplatePool.Despawn(new SceneNode("Stranger"));
        Assert.Null(TemplatePool.Spawn("Bow"));
        Assert.Equal(
        [
            "TemplatePool.Despawn(): Despawned already: Spawned",
            "TemplatePool.Despawn(): Created for not Pooled: Own",
            "TemplatePool.Despawn(): Can't find the TemplateTag: Stranger",
            "TemplatePool.GetOrCreatePool(): No such Template: Bow",
        ], Lines);
        // Only the first Despawn counted. Had the repeated one been accepted, the pool could hand
        // out the same node twice.
        Assert.Equal(1, TemplatePool.PoolCount("Arrow"));
    }

    [Fact]
    public void What_is_out_while_its_pool_goes_is_destroyed_when_it_comes_back()
    {
        var spawned = TemplatePool.Spawn("Arrow")!;
        // The node that is out doesn't count towards the three.
        TemplatePool.Prepare("Arrow", 3);
        Assert.Equal(3, TemplatePool.PoolCount("Arrow"));
        TemplatePool.UnloadAllExceptMarked();
        TemplatePool.Despawn(spawned);
        Host.Step();
        Assert.True(spawned.IsDestroyed());
        Assert.Equal(0, TemplatePool.PoolCount("Arrow"));
        Assert.Equal("-TemplatePool", Tree(TemplatePool.PoolObject));
    }

    [Fact]
    public void One_call_releases_by_kind_and_clears_the_member()
    {
        var (pooled, own) = (TemplatePool.Spawn("Arrow"), TemplatePool.Instantiate("Arrow"));
        List<Transform> list = [TemplatePool.Spawn("Arrow")!.Transform, new SceneNode("Plain").Transform];
        var (plain, component, stranger) = (list[1], own!.GetComponent<Pointing>(), "text");
        Smart.Cleanup(ref pooled);
        // The first call has set the member to null, so this one must neither log anything nor add
        // to the pool.
        Smart.Cleanup(ref pooled);
        // Passing a component releases its whole node, which is why own is destroyed below.
        Smart.Cleanup(ref component);
        Smart.Cleanup(ref list);
        Smart.Cleanup(ref stranger);
        Host.Step();
        Assert.Null(pooled);
        Assert.Null(component);
        Assert.Empty(list);
        Assert.Equal("text", stranger);
        // The variable plain still holds its reference; a destroyed object compares equal to null.
        Assert.True(own.IsDestroyed() && plain == null);
        // These are the pooled member and the first entry of the list. The node from Instantiate
        // was destroyed instead.
        Assert.Equal(2, TemplatePool.PoolCount("Arrow"));
        Assert.Equal(["Smart.Cleanup(): Unknown type: System.String"], Lines);
    }
}
