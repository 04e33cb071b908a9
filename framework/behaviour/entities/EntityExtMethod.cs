namespace Quorin;

public static class EntityExtMethod
{
    public static void SafeCleanup(this EntityBase? entity) => entity?.Cleanup();

    /// <summary>Cleans up every element in order, then empties the list.</summary>
    public static void EntityCleanupAll<T>(this List<T> entities) where T : EntityBase
    {
        for (var i = 0; i < entities.Count; i++) entities[i].Cleanup();
        entities.Clear();
    }

    /// <summary>Cleans up the entity and removes it from the list; false when it was not in there.</summary>
    public static bool EntityCleanup<T>(this List<T> entities, T entity) where T : EntityBase
    {
        entity.Cleanup();
        return entities.Remove(entity);
    }

    /// <summary>Stores with a node the entity that controls it, so that whoever has the node can find the entity.</summary>
    public static void SetEntityTag(this SceneNode node, EntityBase? entity) => TagComponent.SetTag(node, entity);
    public static void SetEntityTag(this Component component, EntityBase? entity) => TagComponent.SetTag(component.Node, entity);

    public static object? GetEntityTag(this SceneNode node) => TagComponent.GetTag(node);
    public static object? GetEntityTag(this Component component) => TagComponent.GetTag(component.Node);
}
