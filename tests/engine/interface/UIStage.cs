namespace Engine.Tests.Interface;

/// <summary>Runs a headless engine with a canvas of 1280 x 720, where one unit is a pixel.</summary>
sealed class UIStage : IDisposable
{
    readonly EngineHost host = new(new() { Headless = true });

    public UIStage()
    {
        var root = new SceneNode("UIRoot", true);
        var camera = new SceneNode("Camera").AddComponent<Camera>();
        (camera.OrthographicSize, camera.Depth) = (1, 10);
        Canvas = root.AddComponent<Canvas>();
        Canvas.Camera = camera;
        root.AddComponent<CanvasScaler>();
        root.AddComponent<Raycaster>();
        root.AddComponent<EventSystem>();
        camera.Transform.SetParent(root.Transform, false);
    }

    public Canvas Canvas { get; }
    public SceneNode Root => Canvas.Node;

    public bool IsFocused { set => host.SetInFront(value); }

    public void Dispose() => host.Dispose();

    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++) host.Step();
    }

    public void Resize(int width, int height)
    {
        var window = (HeadlessBackEnd)host.BackEnd;
        (window.Width, window.Height) = (width, height);
    }

    /// <summary>Adds a node. Its position is measured from the upper left corner of its parent.</summary>
    public SceneNode Add(string name, float x, float y, float width, float height, SceneNode? parent = null)
    {
        var node = new SceneNode(name, true);
        node.Transform.SetParent((parent ?? Root).Transform, false);
        var rect = (RectTransform)node.Transform;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, 1), new(0, 1), new(0, 1));
        (rect.AnchoredPosition, rect.SizeDelta) = (new(x, -y), new(width, height));
        return node;
    }

    /// <summary>Returns left, top, width and height of a node, measured from the upper left corner of its parent.</summary>
    public static string PlaceOf(SceneNode node)
    {
        var (rect, outer) = ((RectTransform)node.Transform, (RectTransform)node.Transform.Parent!);
        var box = RectUtility.BoundsIn(rect, outer);
        return FormattableString.Invariant($"{box.Min.X - outer.Rect.x:0.#} {outer.Rect.yMax - box.Max.Y:0.#} {box.Size.X:0.#} {box.Size.Y:0.#}");
    }
}
