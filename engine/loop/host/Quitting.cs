namespace Engine;

/// <summary>The last calls of a run.</summary>
internal static class Quitting
{
    /// <summary>The last nodes go: what is made or switched on now never wakes.</summary>
    public static bool IsLastCall { get; private set; }

    /// <summary>Every component that was woken, switched off or not, by run order and then as they were last enabled.</summary>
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
