/*
 * Checks textures, from their files and pixels to their smaller copies and reading in the
 * background, and then materials, property blocks and shaders. Most tests call a class directly;
 * those about reading in the background need the host's device, and one also steps the host until
 * the reading is reported as done. Thread numbers and allocated bytes are measured where the
 * result alone would not show how it was reached.
 */
namespace Engine.Tests.Drawing;

public sealed class PictureTests : IDisposable
{
    readonly EngineHost host = new(new() { Headless = true });

    public void Dispose() => host.Dispose();

    [Fact]
    public void Pixels_survive_a_file_row_by_row()
    {
        var texture = new Texture2D(2, 3);
        Color32[] pixels = [new(255, 0, 0), new(0, 255, 0, 128), new(0, 0, 255), new(1, 2, 3, 4), new(9, 9, 9, 0), new(250, 251, 252)];
        texture.SetPixels(pixels);

        var read = Texture2D.FromBytes(texture.EncodePng())!;

        Assert.Equal((2, 3), (read.Width, read.Height));
        // Width and height differ, so mixed-up rows and columns would show. The pixel with alpha 0
        // is left out on both sides, as its colour cannot be seen.
        Assert.Equal(pixels.Where(p => p.a > 0), read.GetPixels().Where(p => p.a > 0));
    }

    /// <summary>
    /// A PNG begins with 8 bytes of signature and a header chunk of 25, so 30 bytes end inside the
    /// header and 60 after it, in what follows.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    [InlineData(60)]
    public void Damaged_files_give_nothing(int length) =>
        Assert.Null(Texture2D.FromBytes(new Texture2D(64, 64).EncodePng()[..length]));

    /// <summary>
    /// With two pixels the centres are at 0.25 and 0.75, and 0.5 is an equal mix. At 1 the nearest
    /// pixel must count alone; wrapping round would give 0.5 there too.
    /// </summary>
    [Theory]
    [InlineData(0.25f, 0.5f, 0f)]
    [InlineData(0.5f, 0.5f, 0.5f)]
    [InlineData(0.75f, 0.5f, 1f)]
    [InlineData(1f, 0.5f, 1f)]          // at the edge, the colour of the other edge must not mix in
    public void Colours_between_pixels(float u, float v, float red)
    {
        var texture = new Texture2D(2, 1);
        texture.SetPixels([new(0, 0, 0), new(255, 0, 0)]);
        Assert.Equal(red, texture.Sample(u, v).r, 3);
    }

    [Fact]
    public void A_picture_that_was_taken_burdens_no_collection_until_its_pixels_are_asked_for()
    {
        const int side = 512;
        Graphics.Target = new RenderTexture(side, side);
        var before = GC.GetAllocatedBytesForCurrentThread();
        var texture = Texture2D.OfTarget(new(0, 0, side, side));
        texture.Ready(host.BackEnd.Device);
        // Pixels of four bytes would take 4 * 512 * 512, so a managed copy would break the limit
        // of one byte per pixel. Only allocations of this thread are counted.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, side * side);
        Assert.Equal(side * side, texture.GetPixels().Length);
    }

    [Fact]
    public void Smaller_copies_are_means_and_follow_each_other()
    {
        byte[] picture = [.. Enumerable.Repeat<byte>(0, 8), .. Enumerable.Repeat<byte>(200, 8)];
        // Two levels need 2 * 2 * 4 + 4 = 20 bytes. The 16 of the picture come first and the last
        // 4 are room for the copy, whose bytes become (0 + 0 + 200 + 200) / 4 = 100.
        byte[] all = [.. picture, .. new byte[MipLevels.Bytes(2, 2, 2) - picture.Length]];
        MipLevels.Build(all, 2, 2, 2);
        Assert.Equal([.. picture, 100, 100, 100, 100], all);
    }

    [Fact]
    public void Pictures_of_what_comes_are_read_once_and_not_by_the_game()
    {
        var device = (HeadlessDevice)host.BackEnd.Device;
        device.IsWatched = true;
        var readBy = new List<int>();
        var texture = new Texture2D(64, 64, _ => readBy.Add(Environment.CurrentManagedThreadId));
        var node = new SceneNode("shown");
        node.AddComponent<SpriteRenderer>().Sprite = Sprite.Create(texture, new(0, 0, 64, 64), new(0.5f));

        var isDone = false;
        PictureReading.Finish([node], () => isDone = true);
        // The report must not come from within Finish, but from a later step.
        Assert.False(isDone);
        while (!isDone) host.Step();
        Assert.NotEqual(0, texture.Ready(device));
        // Single also proves that Ready did not read the picture a second time.
        Assert.NotEqual(Environment.CurrentManagedThreadId, Assert.Single(readBy));
    }

    /// <summary>
    /// The finer copy has twice the width and height, hence four times the bytes. Each round needs
    /// three steps: Ready notices the new height, ReadAhead waits for the reading, and the second
    /// Ready takes the new copy over. At 1080 rows the small copy is enough again.
    /// </summary>
    [Fact]
    public async Task A_large_window_shows_the_finer_copy_of_a_picture_and_a_small_one_gives_its_memory_back()
    {
        var device = (HeadlessDevice)host.BackEnd.Device;
        device.IsWatched = true;
        var texture = new Texture2D(8, 8, picture => picture.Span.Clear(), mips: true, picture => picture.Span.Clear());
        var small = texture.Bytes;
        foreach (var (rows, bytes) in ((int, long)[])[(720, small), (1440, small * 4), (1080, small)])
        {
            Screen.Height = rows;
            var before = texture.Ready(device);
            Assert.NotEqual(0, before);
            // The old copy is shown while the new one is read.
            await texture.ReadAhead();
            texture.Ready(device);
            Assert.Equal(bytes, texture.Bytes);
        }
    }

    [Fact]
    public void A_block_is_copied_in_and_out_and_materials_are_shared_until_asked_for()
    {
        var (a, b) = (new SceneNode("a").AddComponent<SpriteRenderer>(), new SceneNode("b").AddComponent<SpriteRenderer>());
        a.SharedMaterial = b.SharedMaterial = new(Shader.Find("UI/Default")!);
        // Asking for Material gives the renderer a material of its own, which also replaces its
        // SharedMaterial; b keeps the common one and stays white.
        a.Material.Color = Color.Red;
        Assert.Equal((Color.Red, Color.White), (a.SharedMaterial.Color, b.SharedMaterial.Color));
        Assert.Same(a.Material, a.Material);

        var block = new MaterialPropertyBlock();
        block.SetFloat("_Glow", 1);
        a.SetPropertyBlock(block);
        block.SetFloat("_Glow", 2);
        block.SetFloat("_Other", 3);
        a.GetPropertyBlock(block);
        // The renderer kept the values from the moment of setting, so the later 2 did not reach
        // it. Getting overwrites the whole block, and _Other is gone again.
        Assert.Equal((1, 0), (block.GetFloat("_Glow"), block.GetFloat("_Other")));
    }

    [Fact]
    public void A_shader_declares_its_properties_and_variants()
    {
        var shader = new Shader("Test", "//! float _Amount 0.5\n//! color _Tint 1 0.5 0 1\n//! texture _Ramp\n//! keyword GREY\nvec4 Pixel() { return tint; }");
        var material = new Material(shader);
        Assert.True(material.Has("_Amount") && material.Has("_Ramp") && !material.Has("_Else"));
        Assert.Equal((0.5f, new Color(1, 0.5f, 0)), (material.GetFloat("_Amount"), material.GetColor("_Tint")));
        material.EnableKeyword("GREY");
        // The only keyword switches the variant between 0 and 1, and a copied material takes it
        // along.
        Assert.Equal(1, material.Variant);
        Assert.Equal(1, new Material(material).Variant);
        material.DisableKeyword("GREY");
        Assert.Equal(0, material.Variant);
    }
}
