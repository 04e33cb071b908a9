namespace Engine;

/// <summary>Makes the last calls of a run, and destroys all nodes.</summary>
internal static class Quitting
{
    /// <summary>True while the last nodes are destroyed: what is made or switched on now never wakes.</summary>
    public static bool IsLastCall { get; private set; }

    /// <summary>Calls OnQuit on every component that was ever woken, by run order and then as they were last enabled.</summary>
    public static void CallAll()
    {
        var nodes = new List<SceneNode>();
        SceneNode.AllInMemory(nodes);
        var called = nodes.SelectMany(node => node.Components).OfType<ScriptComponent>()
            .Where(component => component.IsWoken && component.Kind.Has(Callbacks.Quit))
            .OrderBy(component => component.Kind.Order).ThenBy(component => component.LastEnableStamp).ToArray();
        foreach (var component in called)
            if (component)
                Guard.Call(component, static c => c.OnQuit());
    }

    public static void DestroyAll()
    {
        IsLastCall = true;
        foreach (var scene in SceneManager.All.ToArray())
            foreach (var root in scene.Roots.ToArray())
                Destruction.Perform(root);
        Destruction.RunRequests();
        IsLastCall = false;
    }
}
