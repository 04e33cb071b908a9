namespace Workbench;

/// <summary>Finds what a script names, and where on the screen it stands.</summary>
static class PlayTarget
{
    /// <summary>Places in scripts are read off a picture of this size.</summary>
    public const float PICTURE_WIDTH = 1280, PICTURE_HEIGHT = 720;

    static readonly List<Graphic> hits = [];
    static readonly Vector3[] corners = new Vector3[4];

    /// <summary>The first step by name among the active nodes, every further one anywhere below. An instance goes by the name of its template.</summary>
    public static SceneNode? Find(string path)
    {
        var names = path.Split('/');
        var place = (SceneNode.Find(names[0]).OrNull() ?? SceneNode.Find(names[0] + "(Clone)").OrNull())?.Transform;
        for (var i = 1; i < names.Length && place != null; i++) place = FindBelow(place, names[i]);
        return place != null && place.Node.ActiveInHierarchy ? place.Node : null;
    }

    public static bool Shows(string path) => Find(path) != null;

    /// <summary>The first text at or below the node: that of a button lies below it.</summary>
    public static Text? TextOf(SceneNode node)
    {
        var texts = new List<Text>();
        node.GetComponentsInChildren(texts);
        return texts.FirstOrDefault();
    }

    /// <summary>In pixels from the lower left. X and y are canvas units from the top left of the picture, which lies in the middle of any window.</summary>
    public static Vector2 FromPicture(float x, float y)
    {
        var scale = SceneNode.Find("UIRoot").OrNull()?.GetComponent<Canvas>()?.ScaleFactor ?? Screen.Height / PICTURE_HEIGHT;
        return new Vector2(Screen.Width, Screen.Height) / 2 + new Vector2(x - PICTURE_WIDTH / 2, PICTURE_HEIGHT / 2 - y) * scale;
    }

    public static Vector2 Centre(SceneNode node)
    {
        if (node.Transform is RectTransform rect && node.GetComponentInParent<Canvas>() is { } canvas)
        {
            rect.GetWorldCorners(corners);
            return Flat((canvas.Root.Camera.OrNull() ?? Camera.Main!).WorldToScreen((corners[0] + corners[2]) / 2));
        }
        return Flat(Camera.Main!.WorldToScreen(node.Transform.Position));
    }

    /// <summary>All that would get a click now.</summary>
    public static List<SceneNode> OpenControls()
    {
        var assistants = new List<InputAssistant>();
        SceneNode.AllActive(assistants);
        return [.. assistants.Select(assistant => assistant.Node).Where(node => Cover(node, Centre(node)) == null)];
    }

    /// <summary>Why a node of the interface would not get its click, or null: what lies over it, or that its dialog is still opening.</summary>
    public static string? Cover(SceneNode node, Vector2 screenPoint)
    {
        if (node.Transform is not RectTransform) return null;
        hits.Clear();
        EventSystem.HitTest(screenPoint, hits);
        var taker = Taker(node);
        if (taker.GetComponent<Selectable>() is { } control && !control.IsInteractable()) return "it does not answer now";
        if (hits.Count == 0) return "nothing there takes clicks";
        for (var place = hits[0].Transform; place != null; place = place.Parent)
            if (place == taker) return null;
        return PathOf(hits[0].Node);
    }

    /// <summary>A list keeps sleeping rows beside those that show, with the same names.</summary>
    static Transform? FindBelow(Transform place, string name) => place.FindBelow(name) is { Node.ActiveInHierarchy: true } first ? first : FindActive(place, name);

    static Transform? FindActive(Transform place, string name)
    {
        for (var i = 0; i < place.ChildCount; i++)
            if (place.GetChild(i) is { Node.ActiveSelf: true } child && (child.Name == name ? child : FindActive(child, name)) is { } found)
                return found;
        return null;
    }

    static Transform Taker(SceneNode node)
    {
        for (var place = node.Transform; place != null; place = place.Parent)
            if (place.GetComponent<IPointerClick>() != null || place.GetComponent<IPointerDown>() != null)
                return place;
        return node.Transform;
    }

    static string PathOf(SceneNode node)
    {
        var path = node.Name;
        for (var place = node.Transform.Parent; place != null; place = place.Parent) path = place.Name + "/" + path;
        return path;
    }

    static Vector2 Flat(Vector3 point) => new(point.X, point.Y);
}
