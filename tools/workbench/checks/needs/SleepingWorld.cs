namespace Workbench;

/// <summary>
/// All scenes in one tree that never wakes, with the nodes and template instances that marked members add to them. It tells what a member
/// would find in the running game.
/// </summary>
sealed class SleepingWorld
{
    readonly SceneNode top = new("World");
    readonly Dictionary<string, List<SceneNode>> activeNodes = [];

    public SleepingWorld(IEnumerable<string> scenes)
    {
        top.SetActive(false);
        foreach (var scene in scenes)
            foreach (var root in SceneManager.ReadAsleep(scene) ?? [])
                root.Transform.SetParent(top.Transform, keepWorld: false);
        ListActiveNodes();
    }

    public SceneNode Top => top;

    /// <summary>
    /// Finds all nodes to which a path may lead; its first name is that of any active node. The running game tries only one node of that
    /// name, but here it isn't known which ones exist at the same time.
    /// </summary>
    public IEnumerable<SceneNode> FindAll(string path)
    {
        var names = path.Split('/', 2, StringSplitOptions.RemoveEmptyEntries);
        if (names.Length == 0) yield break;
        foreach (var start in activeNodes.GetValueOrDefault(names[0]) ?? [])
            if ((names.Length == 1 ? start : start.FindChild(names[1])) is { } found)
                yield return found;
    }

    /// <summary>Places everything whose parent exists, again and again, as one placement may make the parent of another.</summary>
    public void Place(IEnumerable<Placement> placements)
    {
        var waiting = placements.ToList();
        while (waiting.RemoveAll(TryPlace) > 0) ListActiveNodes();
    }

    bool TryPlace(Placement placement)
    {
        var parent = placement.ParentPath.IsNullOrEmpty() ? top : FindAll(placement.ParentPath).FirstOrDefault();
        if (parent == null) return false;
        if (placement.Template == null)
        {
            var node = SceneNodeEx.Create(placement.Name!, parent);
            if (placement.Component != null) node.AddComponent(placement.Component);
            return true;
        }
        var instance = EngineObject.Instantiate(placement.Template, parent.Transform);
        instance.Name = placement.Name ?? instance.Name;
        // The instance's owner switches it on when it is ready.
        instance.SetActive(true);
        return true;
    }

    void ListActiveNodes()
    {
        activeNodes.Clear();
        for (var i = 0; i < top.Transform.ChildCount; i++) ListActiveNodes(top.Transform.GetChild(i).Node);
    }

    void ListActiveNodes(SceneNode node)
    {
        if (!node.ActiveSelf) return;
        activeNodes.GetOrNew(node.Name).Add(node);
        for (var i = 0; i < node.Transform.ChildCount; i++) ListActiveNodes(node.Transform.GetChild(i).Node);
    }

    /// <summary>Something that a marked member adds: an instance of a template, under its own name or another, or a new node.</summary>
    public readonly record struct Placement(string? ParentPath, string? Name, SceneNode? Template, Type? Component = null);
}
