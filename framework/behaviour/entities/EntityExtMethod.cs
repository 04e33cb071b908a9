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

    /// <summary>Cleans the entity up and takes it off the list; false when it was not on it.</summary>
    public static bool EntityCleanup<T>(this List<T> entities, T entity) where T : EntityBase
    {
        entity.Cleanup();
        return entities.Remove(entity);
    }
}
