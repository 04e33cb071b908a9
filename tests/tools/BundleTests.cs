/*
 * Packs a small content folder, writes it into one bundle file and checks what the engine can load
 * from it while it is open, and that damaged files are refused. Each test gets its own folder and
 * headless host. The constructor needs its order: content, packed assets, bundle, and only then
 * the host. Opening and scene loading advance only as the tests step the host.
 */
using System.IO.Compression;

namespace Packing.Tests;

public sealed class BundleTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("bundle").FullName;
    readonly EngineHost host;

    string Bundle => Path.Combine(folder, "town");

    public BundleTests()
    {
        Write("Town/Lamp.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='9' height='12'><rect width='9' height='12'/></svg>");
        Write("Town/Post.xml", "<Node name=\"Post\"><SpriteRenderer sprite=\"Town/Lamp\"/></Node>");
        Write("Scenes/Night.xml", "<Scene><Use template=\"Town/Post\"/></Scene>");
        // The needs form a chain: town needs street and sounds, and street in turn needs stones.
        Write("Set.xml", "<BundleManifest><Bundles name=\"town\" needs=\"street,sounds\"/><Bundles name=\"street\" needs=\"stones\"/></BundleManifest>");
        var assets = Path.Combine(folder, "Assets");
        Assert.True(new Packer(Path.Combine(folder, "content"), assets).Run());
        BundleFile.Write(Bundle, AssetIndex.Open(assets)!);
        // Without the packed assets, the bundle is the only place from which the tests can get the
        // content.
        Directory.Delete(assets, true);
        host = new(new() { Headless = true, PersistentFolder = folder });
    }

    /// <summary>
    /// The host goes first because its persistent folder is the one deleted next.
    /// </summary>
    public void Dispose()
    {
        host.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void What_a_bundle_holds_is_there_while_it_is_open()
    {
        // The scene is unknown until the bundle is open, so its later success is due to the bundle
        // alone.
        Assert.Null(SceneManager.LoadAsync("Night", true));
        var bundle = Open()!;
        Assert.Equal(["Set", "Town/Lamp", "Town/Post"], bundle.AssetNames);
        Assert.Equal(["Night"], bundle.SceneNames);

        // An asset is also found by its bare file name with extension, without its folder.
        var post = (SceneNode)bundle.Load("Post.xml", typeof(SceneNode))!;
        Assert.Equal(new Vector2(9, 12), post.GetComponent<SpriteRenderer>()!.Sprite!.Rect.Size);
        // The name exists, but as a node and not as a sprite, so the result is null.
        Assert.Null(bundle.Load("Post", typeof(Sprite)));
        // What is needed comes before what needs it: stones stands before street, though town
        // doesn't name it.
        Assert.Equal(["stones", "street", "sounds"], ((BundleManifest)bundle.Load("Set", typeof(BundleManifest))!).Dependencies("town"));

        var scene = SceneManager.LoadAsync("Night", true)!;
        for (var i = 0; i < 5; i++) host.Step();
        Assert.True(scene.IsDone && SceneNode.Find("Post"));

        bundle.Close(dropLoaded: true);
        // The local variable still holds its reference, so this is true only because the node's
        // own comparison treats a destroyed node as null.
        Assert.True(post == null);
        Assert.Null(Resources.Load<Sprite>("Town/Lamp"));
        // Closing must release the file and its names so that the same bundle can be opened again.
        Assert.NotNull(Open());
    }

    [Fact]
    public void A_damaged_bundle_is_refused()
    {
        var bytes = File.ReadAllBytes(Bundle);
        File.WriteAllBytes(Bundle, bytes[..^40]);
        Assert.Null(Open());
        // The full length is restored here and a single bit differs, so the size alone can't
        // reveal this damage.
        bytes[50] ^= 4;
        File.WriteAllBytes(Bundle, bytes);
        Assert.Null(Open());
        // A missing file gives null too. The deletion is also needed for the next step, as
        // creating an archive fails when the file exists.
        File.Delete(Bundle);
        Assert.Null(Open());
        WriteArchive(AssetIndex.FileName, IndexWithAnEndlessName());
        Assert.Null(Open());
    }

    void WriteArchive(string name, byte[] bytes)
    {
        using var archive = ZipFile.Open(Bundle, ZipArchiveMode.Create);
        using var stream = archive.CreateEntry(name).Open();
        stream.Write(bytes);
    }

    /// <summary>Returns an index that begins like a real one, but whose first name has an endless length.</summary>
    byte[] IndexWithAnEndlessName()
    {
        const int beforeTheCount = 8;
        var real = new AssetIndex(folder, [], []).ToBytes();
        // Keeps the first 8 bytes, claims one entry, and puts bytes of 255 where the length of its
        // name is read.
        return [.. real[..beforeTheCount], .. BitConverter.GetBytes(1), .. Enumerable.Repeat(byte.MaxValue, 8)];
    }

    /// <summary>
    /// Steps the host until the request is done, and returns null when the bundle was refused.
    /// </summary>
    ContentBundle? Open()
    {
        var request = ContentBundle.OpenAsync(Bundle);
        while (!request.IsDone) host.Step();
        return request.Bundle;
    }

    void Write(string path, string text)
    {
        var file = Path.Combine(folder, "content", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
