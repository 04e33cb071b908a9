/*
 * Checks how Resources picks a file for a path and a type, and how long it keeps what it loaded.
 * Each test writes its files through ContentFolder and loads them by path without an extension.
 * The tests of unloading depend on the garbage collector, so assets that nobody should hold are
 * loaded in small separate methods that hand back a weak reference or an id.
 */
using System.Runtime.CompilerServices;

namespace Engine.Tests;

public class ResourcesTests
{
    [Fact]
    public void One_path_gives_what_each_type_asks_for()
    {
        // Lamps exists as an asset and as a table, so the requested type decides. The byte order
        // mark and the second table's two heading lines are there to see them left out of the
        // joined text.
        using var content = new ContentFolder(
            ("Shop/Lamps.xml", "<LampPrices names=\"Tall, Small\" shades=\"0:#000000 1:#ffffff\"><Offers name=\"a\"/><Offers name=\"b\" power=\"2\"/></LampPrices>"),
            ("Shop/Lamps.csv", "\uFEFFid,price\n#,#\n"), ("Shop/Lamps.extra.csv", "id,price\n#,#\nx,1\n"),
            ("Shop/Font.xml", "<Font families=\"One, Two\" bold=\"true\"/>"),
            ("Shop/Sign.xml", "<Node name=\"Sign\"/>"));

        var prices = Resources.Load<LampPrices>("Shop/Lamps")!;
        Assert.Equal(["Tall", "Small"], prices.Names);
        Assert.Equal(["a:1@", "b:2@"], prices.Offers.Select(offer => offer.ToString()));
        Assert.Equal(0.5f, prices.Shades!.Evaluate(0.5f).g);
        // The cache gives the same object whichever base type is asked for.
        Assert.Same(prices, Resources.Load<DataAsset>("Shop/Lamps"));
        Assert.Same(prices, Resources.Load("Shop/Lamps", typeof(EngineObject)));
        Assert.Equal("id,price\n#,#\nx,1\n", Resources.Load<TextResource>("Shop/Lamps")!.Text);
        // Sign has no text file of its own, so the text is the source of its template.
        Assert.Equal("<Node name=\"Sign\"/>", Resources.Load<TextResource>("Shop/Sign")!.Text);
        Assert.Equal("Two", Resources.Load<Font>("Shop/Font")!.Families[1]);
        Assert.Equal("Sign", ((SceneNode)Resources.Load("Shop/Sign", typeof(EngineObject))!).Name);

        Assert.Empty(Resources.Missed);
        // Asking whether something exists isn't recorded as a miss, while a failed Load is, in
        // order and with the type's name. A path that leads out of the folder is a miss like
        // others, and none of this is logged as a complaint.
        Assert.False(Resources.Exists("Shop/Sign", typeof(Material)));
        Assert.Empty(Resources.Missed);
        Assert.Null(Resources.Load<Material>("Shop/Sign"));
        Assert.Null(Resources.Load<AudioClip>("../Lamps"));
        Assert.Equal([new("Shop/Sign", "Material"), new("../Lamps", "AudioClip")], Resources.Missed);
        Assert.Empty(content.Complaints);
    }

    [Fact]
    public void Destroyed_and_unloaded_assets_are_read_anew()
    {
        using var content = new ContentFolder(("Lamps.xml", "<LampPrices names=\"A\"/>"));
        var first = Resources.Load<LampPrices>("Lamps")!;
        EngineObject.DestroyNow(first);
        var second = Resources.Load<LampPrices>("Lamps")!;
        Assert.Equal("A", second.Names.Single());
        content.Write("Lamps.xml", "<LampPrices names=\"B\"/>");
        // A changed file alone has no effect while the asset is loaded; Unload has to come before
        // the new text is read.
        Assert.Same(second, Resources.Load<LampPrices>("Lamps"));
        Resources.Unload(second);
        Assert.Equal("B", Resources.Load<LampPrices>("Lamps")!.Names.Single());
    }

    [Fact]
    public void Only_what_somebody_holds_survives_the_unloading_of_the_rest()
    {
        using var content = new ContentFolder(
            ("Held.xml", "<LampPrices/>"), ("Kept.xml", "<LampPrices/>"), ("Loose.xml", "<LampPrices/>"), ("Town.xml", "<Node><Node name=\"Door\"/></Node>"));
        // Three ways to stay: held by a variable, flagged KeepLoaded, or, for Town, through its
        // child alone, as the root isn't stored here. Loose has none of them and must go.
        var (held, kept, loose) = (Resources.Load<LampPrices>("Held")!, LoadKept(), Glance("Loose"));
        var door = Resources.Load<SceneNode>("Town")!.Transform.GetChild(0);

        var operation = Resources.UnloadUnused();
        // The operation is finished by the next step, so IsDone is asked after it.
        content.Host.Step();

        Assert.True(operation.IsDone);
        Assert.Same(held, Resources.Load<LampPrices>("Held"));
        // Compares ids, because a variable with the asset would itself keep it alive and prove
        // nothing about the flag. A reloaded asset would have another id.
        Assert.Equal(kept, Resources.Load<LampPrices>("Kept")!.Id);
        Assert.False(loose.IsAlive);
        Assert.Same(door.Parent!.Node, Resources.Load<SceneNode>("Town"));
    }

    [Fact]
    public void A_shader_that_nobody_holds_stays_so_that_it_is_compiled_only_once()
    {
        using var content = new ContentFolder(("Shaders/Glow.frag", "vec4 Pixel() { return tint; }"));
        var shader = GlanceAtShader("Glow");
        Resources.UnloadUnused();
        Assert.True(shader.IsAlive);
    }

    /// <summary>
    /// Kept out of line like the two methods below: inlined, the loaded object could linger in the
    /// caller's frame, and the weak reference would say nothing about who holds it.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference GlanceAtShader(string name) => new(Shader.Find(name));

    [MethodImpl(MethodImplOptions.NoInlining)]
    static int LoadKept()
    {
        var asset = Resources.Load<LampPrices>("Kept")!;
        asset.HideFlags = HideFlags.KeepLoaded;
        return asset.Id;
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference Glance(string path) => new(Resources.Load<LampPrices>(path));
}
