namespace Workbench;

/// <summary>Measures twenty canvases of which only one number changes, as all that stands still must cost next to nothing.</summary>
[Bench("interface", "twenty canvases, of which one changes")]
public static class InterfaceBench
{
    const int Canvases = 20, GraphicsEach = 30, Frames = 1000;

    public static int Run(Arguments arguments)
    {
        using var host = new EngineHost(Launch.GameOptions(arguments));
        host.LoadFirstScene("Picture");
        var root = SceneNode.Find("UIRoot")!;
        Text number = null!;
        for (var i = 0; i < Canvases; i++) number = Fill(root, i);
        root.AddComponent<Counter>().Number = number;
        BenchLine.Frames(host, Frames, $"{Canvases} canvases, {Canvases * GraphicsEach} graphics", 1);
        BenchLine.Print("draw calls", FrameStats.DrawCalls, "", 60);
        return 0;
    }

    sealed class Counter : ScriptComponent
    {
        int frame;

        [RunTimeOnly] public Text? Number;

        protected override void OnUpdate() => Number!.Value = numbers[frame++ % numbers.Length];
    }

    // The texts are made beforehand, so that only the engine's own allocations are counted.
    static readonly string[] numbers = [.. Enumerable.Range(0, 100).Select(n => n.ToString())];

    /// <summary>Fills one of twenty cells of the screen with a canvas of frames, icons and labels; returns a label.</summary>
    static Text Fill(SceneNode root, int index)
    {
        var panel = Rect("panel", root, -540 + index % 5 * 260, 280 - index / 5 * 170, 240, 160);
        panel.AddComponent<Canvas>().OverrideSorting = true;
        var frame = panel.AddComponent<Image>();
        (frame.Sprite, frame.Type) = (Resources.Load<Sprite>("UI/Kit/Panels/panel_dialog"), ImageType.Sliced);
        Text label = null!;
        for (var i = 1; i < GraphicsEach; i++)
        {
            var place = Rect("piece", panel, -96 + (i - 1) % 6 * 38, 52 - (i - 1) / 6 * 26, 34, 24);
            if (i % 5 == 0)
            {
                label = place.AddComponent<Text>();
                (label.Value, label.FontSize) = (i.ToString(), 18);
                continue;
            }
            var image = place.AddComponent<Image>();
            var sliced = i % 5 == 1;
            (image.Sprite, image.Type) = (Resources.Load<Sprite>(sliced ? "UI/Kit/Panels/frame_count" : "UI/Icons/coin"), sliced ? ImageType.Sliced : ImageType.Simple);
        }
        return label;
    }

    static SceneNode Rect(string name, SceneNode parent, float x, float y, float width, float height)
    {
        var node = new SceneNode(name, rect: true);
        node.Transform.SetParent(parent.Transform, keepWorld: false);
        var rect = (RectTransform)node.Transform;
        (rect.AnchoredPosition, rect.SizeDelta) = (new(x, y), new(width, height));
        return node;
    }
}
