namespace Engine;

/// <summary>Draws the graphics below it in tree order, with one place of its own in the camera's drawing order.</summary>
[OnePerNode]
public sealed class Canvas : UIComponent, IDrawGroup
{
    /// <summary>The height of a root canvas in units of the world.</summary>
    const float WorldHeight = 2;

    static readonly List<Canvas> active = [];

    float scaleFactor = 1;
    (int Width, int Height, float Factor) fittedTo;

    public int SortingOrder { get; set => Change(ref field, value); }

    /// <summary>Whether a canvas inside another one is drawn at an order of its own instead of as a part of that canvas.</summary>
    public bool OverrideSorting { get; set => Change(ref field, value); }
    public string SortingLayerName { get; set => Change(ref field, value); } = "Default";

    /// <summary>The only camera that draws this canvas and all that lies below it; null: every camera that sees its layer.</summary>
    public Camera? Camera { get; set; }

    /// <summary>How many screen pixels one canvas unit takes.</summary>
    public float ScaleFactor => Root.scaleFactor;

    /// <summary>The topmost canvas above this one, or this one itself.</summary>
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

    /// <summary>Brings sizes and layouts up to date now, for code that reads them; happens by itself before each picture.</summary>
    public static void RebuildNow() => CanvasUpdates.Run();

    Camera? IDrawGroup.OnlyCamera => Root.Camera.OrNull();
    bool IDrawGroup.IsEntry => OverrideSorting || ReferenceEquals(Root, this);
    bool IDrawGroup.IsCanvas => true;

    // Sizes the canvas before any component wakes, since the first one may ask for sizes.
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
        // The node may be about to be destroyed.
        TellSubtree(Node, static component => component.CanvasesChanged());
    }

    internal static void FitRoots()
    {
        // Goes by number, since components that are told may switch canvases on or off.
        for (var i = 0; i < active.Count; i++) active[i].Fit();
    }

    /// <summary>Lists the cameras that see root canvases, the one in front first.</summary>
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

    /// <summary>Makes a root canvas cover the window; in the world it is two units high.</summary>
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
        // Texts draw their letters in screen pixels, so they have to hear of a new scale.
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

/// <summary>Something that is called once before the next layout; see <see cref="Canvas.CallBeforeLayout"/>.</summary>
public interface IRebuildListener
{
    void OnBeforeLayout();
}
