namespace Workbench;

/// <summary>
/// The filters under which the controls of all scenes and templates send messages: "TownMenuCanvas/Back", "./OkButton". A template that
/// code places by a call may be below any node with a prefix.
/// </summary>
sealed class ControlFilters
{
    readonly HashSet<string> placed = [];
    readonly HashSet<string> prefixes = [];

    // The filters of controls in templates, seen from the template's top: with and without forwarding to a dispatcher outside of it.
    readonly HashSet<string> forwarded = [];
    readonly HashSet<string> movable = [];

    public ControlFilters(SceneNode world, IEnumerable<SceneNode> templates)
    {
        foreach (var control in ControlsOf(world)) placed.Add(control.BuildMessageFilter());
        AddPrefixes(world);
        foreach (var template in templates)
        {
            AddPrefixes(template);
            foreach (var control in ControlsOf(template)) AddMovable(control);
        }
    }

    /// <summary>Whether any control sends messages with this filter.</summary>
    public bool Contains(string filter)
    {
        if (placed.Contains(filter)) return true;
        var isLocal = filter.StartsWith(HandlerAttribute.LOCAL_PATH_START, StringComparison.Ordinal);
        var path = isLocal ? filter[HandlerAttribute.LOCAL_PATH_START.Length..] : filter;
        var controls = isLocal ? forwarded : movable;
        if (controls.Contains(path)) return true;
        for (var slash = path.IndexOf('/'); slash >= 0; slash = path.IndexOf('/', slash + 1))
            if (prefixes.Contains(path[..slash]) && controls.Contains(path[(slash + 1)..]))
                return true;
        return false;
    }

    static List<EngineAssistantBase> ControlsOf(SceneNode node)
    {
        var controls = new List<EngineAssistantBase>();
        node.GetComponentsInChildren(controls, inactiveToo: true);
        return controls;
    }

    void AddMovable(EngineAssistantBase control)
    {
        var filter = control.BuildMessageFilter();
        if (filter.StartsWith(HandlerAttribute.LOCAL_PATH_START, StringComparison.Ordinal)) placed.Add(filter);
        else if (control.GetComponent<NodeForwardComponent>() is { ToLocal: true }) forwarded.Add(filter);
        else movable.Add(filter);
    }

    /// <summary>Adds the prefixes of a tree, each joined to those above it: "ShopCanvas", "ShopCanvas/Tab".</summary>
    void AddPrefixes(SceneNode root)
    {
        var found = new List<UIEventPrefix>();
        root.GetComponentsInChildren(found, inactiveToo: true);
        foreach (var prefix in found)
        {
            var path = prefix.Prefix;
            for (var above = prefix.FindUpward<UIEventPrefix>(); above != null; above = above.FindUpward<UIEventPrefix>()) path = above.Prefix + "/" + path;
            prefixes.Add(path);
        }
    }
}
