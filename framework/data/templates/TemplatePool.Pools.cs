namespace Quorin;

/// <summary>One pool for each template: filled ahead, kept, let go.</summary>
public static partial class TemplatePool
{
    /// <summary>Makes idle instances until there are that many.</summary>
    public static void Prepare(string templateName, int count, bool leavePosRotAsIs = false)
    {
        if (GetOrCreatePool(templateName) is not { } pool) return;
        while (pool.Instances.Count < count)
        {
            var obj = CreateInstance(pool, usePool: true);
            obj.SetActive(false);
            if (!leavePosRotAsIs) PlaceAt(obj, Vector3.Zero, null);
            pool.AddIdle(obj, obj.GetComponent<TemplateTag>()!);
        }
    }

    /// <summary>How many idle instances there are.</summary>
    public static int PoolCount(string name) => pools.TryGetValue(name, out var pool) ? pool.Instances.Count : 0;

    /// <summary>Instances that are out at this moment are destroyed when they come back.</summary>
    public static void Unload(string name)
    {
        if (pools.Remove(name, out var pool)) pool.DestroyIdle();
    }

    public static void UnloadAll()
    {
        foreach (var pool in pools.Values) pool.DestroyIdle();
        pools.Clear();
    }

    /// <summary>Keeps a pool when the game goes over to another state.</summary>
    public static void Mark(string name) => markedNames.Add(name);
    public static void Unmark(string name) => markedNames.Remove(name);

    public static void UnloadAllExceptMarked()
    {
        foreach (var name in pools.Keys)
            if (!markedNames.Contains(name))
                unloadTargets.Add(name);
        foreach (var name in unloadTargets) Unload(name);
        unloadTargets.Clear();
    }

    public static void ShowPoolObject(bool value) => PoolObject.HideFlags = value ? HideFlags.None : HideFlags.HideInHierarchy;

    public static SceneNode? GetOriginal(Component comp) => GetOriginal(comp.Node);

    /// <summary>The loaded template that an instance was made from.</summary>
    public static SceneNode? GetOriginal(SceneNode obj)
    {
        if (obj.GetComponent<TemplateTag>() is { } tag) return GetOriginal(tag.TemplateName);
        EngineConsole.Error("TemplatePool.GetOriginal(): Can't find the TemplateTag: " + obj.Transform.GetFullName());
        return null;
    }

    /// <summary>Never loads it.</summary>
    public static SceneNode? GetOriginal(string templateName)
    {
        if (pools.TryGetValue(templateName, out var pool)) return pool.Template;
        EngineConsole.Error("TemplatePool.GetOriginal(): Can't find the pool: " + templateName);
        return null;
    }

    public static void Cleanup()
    {
        UnloadAll();
        EngineObject.Destroy(poolObj);
        poolObj = null;
    }

    static Pool? GetOrCreatePool(string name)
    {
        if (pools.TryGetValue(name, out var pool)) return pool;
        if (Resources.Load<SceneNode>(name) is { } template) return pools[name] = new Pool(name, template);
        EngineConsole.Error("TemplatePool.GetOrCreatePool(): No such Template: " + name);
        return null;
    }

    sealed class Pool(string name, SceneNode template)
    {
        public string Name => name;
        public SceneNode Template => template;

        /// <summary>The idle ones; the last to come is the first to go.</summary>
        public List<SceneNode> Instances { get; } = [];

        public void AddIdle(SceneNode obj, TemplateTag tag)
        {
            tag.IsIdle = true;
            Instances.Add(obj);
        }

        public SceneNode? TakeIdle()
        {
            while (Instances.Count > 0)
            {
                var obj = Instances.RemoveLast();
                // A scene that replaced all others took its idle instances along.
                if (!obj) continue;
                obj.GetComponent<TemplateTag>()!.IsIdle = false;
                return obj;
            }
            return null;
        }

        public void DestroyIdle()
        {
            foreach (var obj in Instances) EngineObject.Destroy(obj);
            Instances.Clear();
        }
    }
}
