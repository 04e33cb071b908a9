namespace Workbench;

/// <summary>Finds the nodes that a script names, and their places on the screen.</summary>
static class PlayTarget
{
    /// <summary>The size of the picture from which places in scripts are read.</summary>
    public const float PICTURE_WIDTH = 1280, PICTURE_HEIGHT = 720;

    static readonly List<Graphic> hits = [];
    static readonly Vector3[] corners = new Vector3[4];

    /// <summary>
    /// Finds an active node. The first name is looked up among all active nodes, each further one anywhere below. Copies are found by the
    /// name of their template.
    /// </summary>
    public static SceneNode? Find(string path)
    {
        var names = path.Split('/');
        var place = (SceneNode.Find(names[0]).OrNull() ?? SceneNode.Find(names[0] + "(Clone)").OrNull())?.Transform;
        for (var i = 1; i < names.Length && place != null; i++) place = FindBelow(place, names[i]);
        return place != null && place.Node.ActiveInHierarchy ? place.Node : null;
    }

    public static bool Shows(string path) => Find(path) != null;

    /// <summary>The first text on the node or below it, where buttons have theirs.</summary>
    public static Text? TextOf(SceneNode node)
    {
        var texts = new List<Text>();
        node.GetComponentsInChildren(texts);
        return texts.FirstOrDefault();
    }

    /// <summary>
    /// Turns a place in the picture into pixels from the lower left. X and y count from the picture's top left; in any window, the picture
    /// is in the middle.
    /// </summary>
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

    /// <summary>Lists all controls that would get a click now.</summary>
    public static List<SceneNode> OpenControls()
    {
        var assistants = new List<InputAssistant>();
        SceneNode.AllActive(assistants);
        return [.. assistants.Select(assistant => assistant.Node).Where(node => Cover(node, Centre(node)) == null)];
    }

    /// <summary>Tells why a node would not get its click: what covers it, or that it doesn't answer. Null when it would get it.</summary>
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

    /// <summary>Finds an active node below another one. Lists keep inactive rows beside the visible ones, with the same names.</summary>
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
