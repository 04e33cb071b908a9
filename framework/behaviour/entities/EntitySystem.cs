namespace Quorin;

/// <summary>Reaches the live entities of a type: all that were set up and are not cleaned up yet, the oldest first.</summary>
public static class EntitySystem
{
    public static int Count<T>() where T : class => GameSystem.TypeCatalog.GetInstanceCount<T>();
    public static int Count(Type type) => GameSystem.TypeCatalog.GetInstanceCount(type);

    public static bool IsExist<T>() where T : class => Count<T>() > 0;
    public static bool IsExist(Type type) => Count(type) > 0;

    /// <summary>The oldest one, or none.</summary>
    public static T? Get<T>() where T : class => GameSystem.TypeCatalog.GetInstance<T>();
    public static object? Get(Type type) => GameSystem.TypeCatalog.GetInstance(type);

    /// <summary>A list that stays as it is while entities come and go.</summary>
    public static List<T> GetSnapshotList<T>() where T : class => GameSystem.TypeCatalog.GetSnapshotList<T>();
    public static void GetSnapshotList<T>(List<T> list) where T : class => GameSystem.TypeCatalog.GetSnapshotList(list);

    /// <summary>Walks without a copy. New entities are still reached; the walk ends early when the one it stands on is cleaned up.</summary>
    public static TypeCatalog.Enumerable<T> Enumerable<T>() where T : class => GameSystem.TypeCatalog.GetEnumerable<T>();

    public static ObjectContainer<T> GetContainer<T>() where T : class => GameSystem.TypeCatalog.GetContainer<T>();

    /// <summary>
    /// Calls the update of every live entity of the type, which may be an interface of theirs. One that fails is logged and
    /// the others go on; after one that cleans itself up, those behind it wait for the next frame.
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
        foreach (var entity in entities.LiveEnumeration())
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

    /// <summary>Cleans up every live entity of the type, the newest first.</summary>
    public static void Cleanup<T>() where T : EntityBase
    {
        var entities = GetContainer<T>();
        // Some clean-ups make new entities; a few rounds are enough for those that end.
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

    /// <summary>Cleans up whatever is still alive; with <paramref name="debug"/> each is named in the log.</summary>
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

    /// <summary>The last step of a set-up: from here on the entity hears messages and is found.</summary>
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

    /// <summary>One that refuses to end leaves the list, or nobody would get past it.</summary>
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
