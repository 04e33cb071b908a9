namespace Quorin;

/// <summary>Releases an object in the way that fits its type, and clears the member that held it. Doing that twice does no harm.</summary>
public static class Smart
{
// Members of nullable and other types can be passed here, and both are null afterwards.
#nullable disable annotations

    /// <summary>
    /// Releases an object. Spawned instances return to their pool and other nodes are destroyed, even if only a component on them is given;
    /// chores are cancelled, entities cleaned up, materials returned and textures destroyed.
    /// </summary>
    public static void Cleanup<T>(ref T obj) where T : class
    {
        if (!EngineObject.IsAlive(obj)) return;
        if (Release(obj)) obj = null;
        else EngineConsole.Error("Smart.Cleanup(): Unknown type: " + obj.GetType().FullName);
    }

    /// <summary>Empties a list. Its nodes, components, entities and chores are released, other objects only removed.</summary>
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

    /// <summary>Returns a node to its pool if it came from there, or else destroys it.</summary>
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
            // Somebody else may have cleaned it up already, as happens to the effects in a place that the player leaves.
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
