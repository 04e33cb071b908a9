namespace Quorin;

// Fills, keeps and empties the pools. Each template has one.
public static partial class TemplatePool
{
    /// <summary>Creates idle instances until there are <paramref name="count"/> of them.</summary>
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

    /// <summary>How many idle instances of a template there are.</summary>
    public static int PoolCount(string name) => pools.TryGetValue(name, out var pool) ? pool.Instances.Count : 0;

    /// <summary>Destroys the idle instances of a template. Those in use are destroyed when they are returned.</summary>
    public static void Unload(string name)
    {
        if (pools.Remove(name, out var pool)) pool.DestroyIdle();
    }

    public static void UnloadAll()
    {
        foreach (var pool in pools.Values) pool.DestroyIdle();
        pools.Clear();
    }

    /// <summary>Keeps a template's pool when <see cref="UnloadAllExceptMarked"/> is called for a change of the game's state.</summary>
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

    /// <summary>The loaded template from which an instance was made.</summary>
    public static SceneNode? GetOriginal(SceneNode obj)
    {
        if (obj.GetComponent<TemplateTag>() is { } tag) return GetOriginal(tag.TemplateName);
        EngineConsole.Error("TemplatePool.GetOriginal(): Can't find the TemplateTag: " + obj.Transform.GetFullName());
        return null;
    }

    /// <summary>A template that is loaded already. If it is not, logs an error and returns null.</summary>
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

        /// <summary>The instances that are not in use. The last one to be returned is the first to be used again.</summary>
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
                // An idle instance is destroyed when a scene replaces all others.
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
