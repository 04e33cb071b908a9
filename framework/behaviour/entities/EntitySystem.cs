namespace Quorin;

/// <summary>Reaches the live entities of a type.</summary>
public static class EntitySystem
{
    public static void Register(EntityBase entity)
    {
        GameSystem.Dispatcher.RegisterMethods(entity);
        GameSystem.TypeCatalog.Register(entity);
    }

    public static void Unregister(EntityBase entity)
    {
        GameSystem.TypeCatalog.Unregister(entity);
        GameSystem.Dispatcher.UnregisterMethods(entity);
    }

    /// <summary>Cleans up every entity that is still alive; with <paramref name="debug"/> each is named in the log.</summary>
    public static void Cleanup(bool debug)
    {
        while (GameSystem.TypeCatalog.Find<EntityBase>() is { } entity)
        {
            if (debug) EngineConsole.Error("EntitySystem.Cleanup(): Entity left: " + entity.GetType());
            entity.Cleanup();
        }
    }
}
