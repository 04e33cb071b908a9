namespace Quorin;

/// <summary>Releases what a member holds in the way that fits its kind, and clears the member, so that doing it twice does no harm.</summary>
public static class Smart
{
// Members come with and without "?"; both are passed here and both end up empty.
#nullable disable annotations

    /// <summary>
    /// Spawned instances go back to their pool, other nodes are destroyed, also by way of a component on them; chores are cancelled,
    /// entities cleaned up, materials given back, textures destroyed.
    /// </summary>
    public static void Cleanup<T>(ref T obj) where T : class
    {
        if (!EngineObject.IsAlive(obj)) return;
        if (Release(obj)) obj = null;
        else EngineConsole.Error("Smart.Cleanup(): Unknown type: " + obj.GetType().FullName);
    }

    /// <summary>Releases nodes, components, entities and chores; other entries only leave the list.</summary>
    public static void Cleanup<T>(ref List<T> list) where T : class
    {
        if (list == null) return;
        if (IsReleasedFromLists(typeof(T)))
            foreach (var obj in list)
                if (EngineObject.IsAlive(obj))
                    Release(obj);
        list.Clear();
    }

#nullable restore annotations

    /// <summary>Back to the pool when it came from there, else destroyed.</summary>
    internal static void Release(SceneNode node)
    {
        if (node.GetComponent<TemplateTag>() is { UsePool: true }) TemplatePool.Despawn(node);
        else SceneNodeEx.Destroy(node);
    }

    static bool Release(object obj)
    {
        switch (obj)
        {
            case SceneNode node: Release(node); return true;
            case Component component: Release(component.Node); return true;
            case Chore chore: chore.Cancel(); return true;
            // Somebody else may have ended it: a place that is left takes its effects along.
            case EntityBase { IsNotInitialized: true }: return true;
            case EntityBase entity: entity.Cleanup(); return true;
            case Material material: MaterialEx.SafeDespawn(material); return true;
            case Texture texture: EngineObject.Destroy(texture); return true;
            default: return false;
        }
    }

    static bool IsReleasedFromLists(Type type) =>
        type == typeof(SceneNode) || type.IsSubclassOf(typeof(Component)) || type.IsSubclassOfInclusive<EntityBase>() || type.IsSubclassOfInclusive<Chore>();
}
