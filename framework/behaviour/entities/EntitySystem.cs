namespace Quorin;

/// <summary>Finds the live entities of a type, oldest first. An entity is alive from the end of its set-up to its clean-up.</summary>
public static class EntitySystem
{
    public static int Count<T>() where T : class => GameSystem.TypeCatalog.GetInstanceCount<T>();
    public static int Count(Type type) => GameSystem.TypeCatalog.GetInstanceCount(type);

    public static bool IsExist<T>() where T : class => Count<T>() > 0;
    public static bool IsExist(Type type) => Count(type) > 0;

    /// <summary>The oldest live entity of the type; null when there is none.</summary>
    public static T? Get<T>() where T : class => GameSystem.TypeCatalog.GetInstance<T>();
    public static object? Get(Type type) => GameSystem.TypeCatalog.GetInstance(type);

    /// <summary>Copies the live entities into a list that does not change when entities come and go.</summary>
    public static List<T> GetSnapshotList<T>() where T : class => GameSystem.TypeCatalog.GetSnapshotList<T>();
    public static void GetSnapshotList<T>(List<T> list) where T : class => GameSystem.TypeCatalog.GetSnapshotList(list);

    /// <summary>Enumerates live entities without a copy. New ones are included; it ends early if the current one is cleaned up.</summary>
    public static TypeCatalog.Enumerable<T> Enumerable<T>() where T : class => GameSystem.TypeCatalog.GetEnumerable<T>();

    public static ObjectContainer<T> GetContainer<T>() where T : class => GameSystem.TypeCatalog.GetContainer<T>();

    /// <summary>
    /// Updates every live entity of the type, which may be an interface, whatever the others do meanwhile. Those that are set up in the pass
    /// are updated in it, too. If one throws, this is logged and the others go on.
    /// </summary>
    public static void Update<T>() where T : class, IEntityUpdate
    {
        var entities = GetContainer<T>();
        if (entities.Count == 0) return;
        if (entities.IsLiveIterating)
        {
            EngineConsole.Error("EntitySystem.Update(): Last iteration terminated abnormally: " + typeof(T).FullName);
            return;
        }
        entities.IsLiveIterating = true;
        while (entities.NextInPass() is { } entity)
        {
            try
            {
                entity.Update();
            }
            catch (Exception e)
            {
                if (entity is EntityBase failed) failed.Report(e);
                else EngineConsole.Exception(e);
            }
        }
        entities.RemoveAllMarked();
        entities.IsLiveIterating = false;
    }

    /// <inheritdoc cref="Update{T}"/>
    public static void UpdateInterface<T>() where T : class, IEntityUpdate => Update<T>();

    /// <summary>Cleans up all live entities of the type, newest first.</summary>
    public static void Cleanup<T>() where T : EntityBase
    {
        var entities = GetContainer<T>();
        // A clean-up may create new entities. If some are left after this many calls, it would never end.
        for (var callsLeft = 3 * entities.Count; entities.Count > 0; callsLeft--)
        {
            if (callsLeft <= 0)
            {
                EngineConsole.Error("EntitySystem.Cleanup(): Maybe infinite loop or ghost happens. Entity is not decreasing. " + typeof(T).FullName);
                entities.ClearNow();
                return;
            }
            CleanupGuarded(entities, entities.LastValue);
        }
    }

    /// <summary>Cleans up every entity that is still alive; with <paramref name="debug"/> each one is logged as an error.</summary>
    public static void Cleanup(bool debug)
    {
        foreach (var type in GameSystem.TypeCatalog.Types.Where(type => type.IsSubclassOf(typeof(EntityBase))).ToArray())
        {
            var entities = GameSystem.TypeCatalog.GetContainer(type);
            EntityBase? previous = null;
            while (entities.FirstValueOrDefault is EntityBase entity)
            {
                if (debug) EngineConsole.Error("EntitySystem.Cleanup(): Entity left: " + entity.GetType());
                if (entity == previous)
                {
                    EngineConsole.Error("EntitySystem.Cleanup(): Invalid Object: " + entity.GetType().FullName);
                    entities.RemoveNow(entity);
                }
                else
                    CleanupGuarded(entities, entity);
                previous = entity;
            }
        }
    }

    /// <summary>Makes an entity known, as the last step of its set-up: from now on it receives messages and can be found.</summary>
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

    /// <summary>Cleans up an entity. If that throws, the entity is taken off the list, or the caller would try it for ever.</summary>
    static void CleanupGuarded(ObjectContainer entities, EntityBase entity)
    {
        try
        {
            entity.Cleanup();
        }
        catch (Exception e)
        {
            EngineConsole.Exception(e);
            entities.RemoveNow(entity);
        }
    }
}
