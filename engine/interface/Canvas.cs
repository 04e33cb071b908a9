namespace Engine;

/// <summary>Draws the graphics below it in tree order, as one entry of the camera's draw list.</summary>
[OnePerNode]
public sealed class Canvas : UIComponent, IDrawGroup
{
    /// <summary>World units that the height of a root canvas takes.</summary>
    const float WorldHeight = 2;

    static readonly List<Canvas> active = [];

    float scaleFactor = 1;
    (int Width, int Height, float Factor) fittedTo;

    public int SortingOrder { get; set => Change(ref field, value); }

    /// <summary>On a canvas below another one: it is drawn at an order of its own, not as a part of that canvas.</summary>
    public bool OverrideSorting { get; set => Change(ref field, value); }
    public string SortingLayerName { get; set => Change(ref field, value); } = "Default";

    /// <summary>The only camera that draws this canvas and all that lies below it; null: every camera that sees its layer.</summary>
    public Camera? Camera { get; set; }

    /// <summary>Screen pixels for each canvas unit.</summary>
    public float ScaleFactor => Root.scaleFactor;

    /// <summary>The topmost canvas above, or this one.</summary>
    public Canvas Root
    {
        get
        {
            var root = this;
            for (var above = Node.ParentNode; above is not null; above = above.ParentNode)
                if (above.GetComponent<Canvas>() is { } canvas)
                    root = canvas;
            return root;
        }
    }

    /// <summary>Calls the listener once, before the next layout.</summary>
    public static void CallBeforeLayout(IRebuildListener listener) => CanvasUpdates.Add(listener);

    /// <summary>Sizes and layouts are up to date afterwards. Happens by itself before every picture.</summary>
    public static void RebuildNow() => CanvasUpdates.Run();

    Camera? IDrawGroup.OnlyCamera => Root.Camera.OrNull();
    bool IDrawGroup.IsEntry => OverrideSorting || ReferenceEquals(Root, this);
    bool IDrawGroup.IsCanvas => true;

    /// <summary>Before anybody wakes: the first component to do so may ask for sizes.</summary>
    internal override void NodeSwitchedOn() => Fit();

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        active.Add(this);
        TellSubtree(Node, static component => component.CanvasesChanged());
    }

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        active.Remove(this);
        // It may be about to go for good.
        TellSubtree(Node, static component => component.CanvasesChanged());
    }

    internal static void FitRoots()
    {
        // By number: those who are told may switch canvases.
        for (var i = 0; i < active.Count; i++) active[i].Fit();
    }

    /// <summary>Those that see canvases, the one on top first.</summary>
    internal static void ListCameras(List<Camera> cameras)
    {
        cameras.Clear();
        foreach (var canvas in active)
        {
            if (canvas.Root != canvas) continue;
            if (canvas.SeenBy is not { } camera || cameras.Contains(camera)) continue;
            var place = 0;
            while (place < cameras.Count && cameras[place].Depth > camera.Depth) place++;
            cameras.Insert(place, camera);
        }
    }

    /// <summary>A canvas at the top of the scene covers the window, two world units high.</summary>
    internal void Fit()
    {
        if (Node.ParentNode is not null || Screen.Width <= 0 || Screen.Height <= 0) return;
        var scaler = Node.GetComponent<CanvasScaler>();
        scaleFactor = scaler != null && scaler.Enabled ? scaler.FactorFor(Screen.Width, Screen.Height) : 1;
        var size = new Vector2(Screen.Width, Screen.Height) / scaleFactor;
        var rect = RectTr;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0.5f), new(0.5f), new(0.5f));
        rect.SizeDelta = size;
        rect.LocalScale = new(WorldHeight / size.Y);
        if (fittedTo == (Screen.Width, Screen.Height, scaleFactor)) return;
        // Texts draw their letters in screen pixels.
        fittedTo = (Screen.Width, Screen.Height, scaleFactor);
        TellSubtree(Node, static component => component.CanvasesChanged());
    }

    static void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        DrawTree.MarkChanged();
    }
}

/// <summary>Wants to do something right before a layout; see <see cref="Canvas.CallBeforeLayout"/>.</summary>
public interface IRebuildListener
{
    void OnBeforeLayout();
}
