/*
 * Checks in which order pictures, groups and canvases are drawn, and how many draw calls they
 * need. The order tests build a small tree with Picture, Canvas, Graphic and Child and read the
 * names back through OrderFor, without a step of the host. The tests of calls either step the host
 * and read FrameStats or fill a DrawList by hand. Nodes are made in the order of the text, and
 * that matters, because the place in the tree decides between equal sorting orders.
 */
namespace Engine.Tests.Drawing;

public sealed class DrawOrderTests : IDisposable
{
    readonly EngineHost host = new(new() { Headless = true });
    readonly Texture2D page = new(8, 8), otherPage = new(8, 8);
    readonly Camera camera, interfaceCamera;

    /// <summary>
    /// With a culling mask of 0 the second camera sees no node by its layer; it shows only what
    /// belongs to a canvas that names it. So it adds nothing to the draw calls counted in the other
    /// tests.
    /// </summary>
    public DrawOrderTests()
    {
        ((HeadlessDevice)host.BackEnd.Device).IsWatched = true;
        camera = new SceneNode("Camera").AddComponent<Camera>();
        interfaceCamera = new SceneNode("InterfaceCamera").AddComponent<Camera>();
        (interfaceCamera.Depth, interfaceCamera.CullingMask, interfaceCamera.OrthographicSize) = (10, 0, 1);
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void On_request_a_frame_is_drawn_once_and_only_when_it_is_read()
    {
        Picture("any");
        var device = (HeadlessDevice)host.BackEnd.Device;
        Painter.DrawsOnRequest = true;
        host.Step();
        Assert.Equal(0, device.Draws);

        ScreenCapture.Read(new(0, 0, 1, 1));
        ScreenCapture.Read(new(0, 0, 1, 1));
        // The step left the frame undrawn, the first Read drew it, and the second used the same
        // frame again.
        Assert.Equal(1, device.Draws);
    }

    /// <summary>
    /// Floor lies below Default and Front above it, whatever the order within: "floor" has 50 and
    /// still comes first. The group counts as one entry of order 1, so its -100 and 100 matter only
    /// inside it. It ties with "second" and wins by its earlier place in the tree. A layer nobody
    /// knows is treated like Default, where order 3 follows "third".
    /// </summary>
    [Fact]
    public void Layer_then_order_then_tree_decides_and_groups_stay_together()
    {
        Picture("front", 0, "Front");
        Picture("first");
        Picture("third", 2);
        var group = Child(null, "group");
        group.AddComponent<SortingGroup>().SortingOrder = 1;
        Picture("inner high", 100, parent: group);
        Picture("inner low", -100, parent: group);
        Picture("second", 1);
        Picture("floor", 50, "Floor");
        Picture("unknown layer", 3, "Nowhere");

        Assert.Equal("floor, first, inner low, inner high, second, third, unknown layer, front", OrderFor(camera));
    }

    /// <summary>
    /// A nested canvas without OverrideSorting stays at its place in the tree, so "button" follows
    /// "spark". With it, the canvas becomes an entry of its own order: 4 puts "dialog" before
    /// "hero" with 5, and 6 puts it behind. "firework" has order 3 and is sorted by that and not
    /// with the popup it hangs below.
    /// </summary>
    [Fact]
    public void Canvases_are_entries_and_let_out_what_has_an_order_of_its_own()
    {
        var root = Canvas(null, "root");
        root.Camera = interfaceCamera;
        Graphic(root.Node, "panel");
        Picture("spark", parent: root.Node);
        Picture("hero", 5, parent: root.Node);
        var popup = Canvas(root.Node, "popup");
        (popup.OverrideSorting, popup.SortingOrder) = (true, 4);
        Graphic(popup.Node, "dialog");
        Picture("firework", 3, parent: popup.Node);
        var plain = Canvas(root.Node, "plain");
        Graphic(plain.Node, "button");

        Assert.Equal("panel, spark, button, firework, dialog, hero", OrderFor(interfaceCamera));
        Assert.Equal("", OrderFor(camera));

        popup.SortingOrder = 6;
        Assert.Equal("panel, spark, button, firework, hero, dialog", OrderFor(interfaceCamera));
        // Without the override the order of 6 no longer counts, and "dialog" returns to its place
        // between "spark" and "button".
        popup.OverrideSorting = false;
        Assert.Equal("panel, spark, dialog, button, firework, hero", OrderFor(interfaceCamera));
    }

    [Fact]
    public void Moves_in_the_tree_show_at_once()
    {
        var (a, b) = (Picture("a"), Picture("b"));
        Assert.Equal("a, b", OrderFor(camera));
        a.Transform.SiblingIndex = b.Transform.SiblingIndex;
        Assert.Equal("b, a", OrderFor(camera));
        b.SetActive(false);
        Assert.Equal("a", OrderFor(camera));
        // Layer is what the culling mask tests, bit by bit; it has nothing to do with the sorting
        // layer. The mask here lets through all layers but the third bit's.
        a.Layer = 3;
        camera.CullingMask = ~(1 << 3);
        Assert.Equal("", OrderFor(camera));
    }

    /// <summary>Each letter is a picture of 0.08 units with one of two textures. The step is the distance between pictures.</summary>
    [Theory]
    [InlineData("aaaa", 0f, 1)]
    [InlineData("abab", 0.1f, 2)]       // they don't overlap, so their order is free
    [InlineData("abab", 0f, 4)]
    [InlineData("abba", 0f, 3)]
    public void Neighbours_share_a_draw_call(string textures, float step, int calls)
    {
        // A picture is 0.08 wide, so a step of 0.1 leaves gaps, and "abab" may be drawn as "aabb"
        // in two calls. At step 0 the pictures cover each other and must keep their order: "abba"
        // becomes a, bb, a.
        for (var i = 0; i < textures.Length; i++)
            Picture("picture", texture: textures[i] == 'a' ? page : otherPage).Transform.Position = new(i * step, 0, 0);
        host.Step();
        Assert.Equal(calls, FrameStats.DrawCalls);
        Assert.Equal(textures.Length * 4, FrameStats.Vertices);
    }

    /// <summary>Draws figures in the same place, each with parts of a common texture and parts of its own.</summary>
    [Theory]
    [InlineData(1, "Picture(uv)", 1)]
    [InlineData(11, "Picture(uv)", 1)]
    [InlineData(12, "Picture(uv)", 2)]
    [InlineData(2, "texture(_MainTex, uv)", 8)]
    public void Meshes_of_several_pages_share_a_call_and_each_corner_finds_its_page(int figures, string pixel, int calls)
    {
        // A shader that calls Picture(uv) can take its page from the corner, so a call may hold
        // several textures. Eleven figures need 11 cloths and the common page, 12 in all, and fit
        // into one call; the thirteenth texture opens a second. A shader that reads _MainTex
        // itself knows one texture per call, so 2 figures of 4 alternating quads need 8.
        var material = new Material(new Shader("Test", $"vec4 Pixel() {{ return {pixel}; }}"));
        var (list, wanted) = (new DrawList(), new List<Texture>());
        list.BeginPass(new() { ToClip = Matrix3x2.Identity });
        for (var i = 0; i < figures; i++)
        {
            var (mesh, cloth) = (new MeshBuilder(), new Texture2D(8, 8));
            foreach (var texture in (Texture[])[page, cloth, page, cloth])
            {
                mesh.Texture = texture;
                mesh.Quad(new(0, 0, 1, 1), new(0, 0, 1, 1), Color.White);
                // A quad has two triangles, hence six indices, and the list gets one texture for
                // each of them.
                wanted.AddRange(Enumerable.Repeat(texture, 6));
            }
            list.Add(mesh, Matrix4x4.Identity, material);
        }
        list.Close();

        List<Texture> drawn = [];
        foreach (var batch in list.Batches)
            foreach (var index in list.Indices.Slice(batch.FirstIndex, batch.IndexCount))
                drawn.Add(batch.Pages[(int)list.Vertices[index].Page]!);
        // Comparing index by index proves both the page of each corner and that the quads kept
        // their order.
        Assert.Equal(wanted, drawn);
        Assert.Equal(calls, list.BatchCount);
    }

    /// <summary>
    /// The first five pictures lie on top of each other, so their order is fixed. The property
    /// block on 1 and the material of its own on 3 separate 0, 2 and 4, which makes five calls.
    /// Number 5 is out of view and adds no vertices: 5 * 4 = 20.
    /// </summary>
    [Fact]
    public void What_breaks_a_batch_and_what_is_left_out()
    {
        var nodes = Enumerable.Range(0, 6).Select(i => Picture("picture" + i)).ToArray();
        var block = new MaterialPropertyBlock();
        block.SetColor("_Color", Color.Red);
        nodes[1].GetComponent<SpriteRenderer>()!.SetPropertyBlock(block);
        nodes[3].GetComponent<SpriteRenderer>()!.Material.SetFloat("_Anything", 1);
        nodes[5].Transform.Position = new(100, 0, 0);
        host.Step();

        Assert.Equal(5, FrameStats.DrawCalls);
        Assert.Equal(20, FrameStats.Vertices);
        Assert.True(nodes[4].GetComponent<Renderer>()!.IsVisible);
        Assert.False(nodes[5].GetComponent<Renderer>()!.IsVisible);
    }

    /// <summary>
    /// A 16-bit index reaches 65,536 vertices. Two meshes would need 80,000, so each of the three
    /// gets its own call. The triangle uses the last vertex, 39,999, to touch the upper end of a
    /// mesh.
    /// </summary>
    [Fact]
    public void Very_many_vertices_are_split_where_short_indices_end()
    {
        var mesh = new Mesh();
        mesh.SetVertices([.. Enumerable.Range(0, 40_000).Select(i => new Vector3(i % 2, i % 3, 0))]);
        mesh.SetTriangles([0, 1, 39_999]);
        for (var i = 0; i < 3; i++)
        {
            var node = new SceneNode("mesh" + i);
            node.AddComponent<MeshFilter>().SharedMesh = mesh;
            node.AddComponent<MeshRenderer>();
        }
        host.Step();
        Assert.Equal((3, 120_000), (FrameStats.DrawCalls, FrameStats.Vertices));
    }

    /// <summary>
    /// Asks the tree directly, so a change made just before the call must already show.
    /// </summary>
    string OrderFor(Camera by)
    {
        var found = new List<IDrawn>();
        DrawTree.InDrawOrder(by, found);
        return string.Join(", ", found.Select(d => d.Node.Name));
    }

    SceneNode Picture(string name, int order = 0, string layer = "Default", SceneNode? parent = null, Texture? texture = null)
    {
        var renderer = Child(parent, name).AddComponent<SpriteRenderer>();
        renderer.Sprite = Sprite.Create(texture ?? page, new(0, 0, 8, 8), new(0.5f, 0.5f));
        (renderer.SortingOrder, renderer.SortingLayerName) = (order, layer);
        return renderer.Node;
    }

    static Canvas Canvas(SceneNode? parent, string name) => Child(parent, name).AddComponent<Canvas>();
    static void Graphic(SceneNode parent, string name) => Child(parent, name).AddComponent<Image>();

    /// <summary>
    /// Without a parent the node stays a root. The false keeps the local placement when the node is
    /// hung below its parent.
    /// </summary>
    static SceneNode Child(SceneNode? parent, string name)
    {
        var node = new SceneNode(name);
        if (parent) node.Transform.SetParent(parent!.Transform, false);
        return node;
    }
}
