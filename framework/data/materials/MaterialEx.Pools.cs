namespace Quorin;

// Lends out materials that are needed often, but only for a short time.
public static partial class MaterialEx
{
    static readonly Dictionary<string, Pool> pathToPool = [];
    static readonly Dictionary<Shader, Pool> shaderToPool = [];
    static readonly Dictionary<Material, Pool> spawned = [];

    /// <summary>Takes a material with the values of its resource, whatever its last user did; null without such a resource.</summary>
    public static Material? Spawn(string path)
    {
        if (pathToPool.TryGetValue(path, out var pool)) return pool.Spawn();
        if (Resources.Load<Material>(path) is { } original) return (pathToPool[path] = new Pool(path, original, null)).Spawn();
        EngineConsole.Error("MaterialEx.CreatePool(): No such material: " + path);
        return null;
    }

    /// <summary>Takes a material with this shader. It still has the values that its last user set.</summary>
    public static Material Spawn(Shader shader)
    {
        if (!shaderToPool.TryGetValue(shader, out var pool)) shaderToPool[shader] = pool = new Pool(shader.Name, null, shader);
        return pool.Spawn();
    }

    public static bool IsSpawned(Material mat) => spawned.ContainsKey(mat);

    public static void Despawn(Material mat)
    {
        if (!DespawnIfSpawned(mat)) EngineConsole.Error("MaterialEx.Despawn(): Not pooled instance: " + mat.Name);
    }

    public static bool DespawnIfSpawnedByPath(Material mat) => spawned.GetValueOrDefault(mat) is { Original: not null } && DespawnIfSpawned(mat);

    public static bool DespawnIfSpawnedByShader(Material mat) => spawned.GetValueOrDefault(mat) is { Original: null } && DespawnIfSpawned(mat);

    /// <summary>Gets rid of any material: returns it to its pool, leaves it alone if it is managed, and destroys it otherwise.</summary>
    public static void SafeDespawn(Material mat)
    {
        if (!DespawnIfSpawned(mat) && !IsManaged(mat)) EngineObject.Destroy(mat);
    }

    /// <summary>Destroys the materials that are not in use. Those in use can still be returned.</summary>
    public static void Unload(string path)
    {
        if (pathToPool.TryGetValue(path, out var pool)) pool.DestroyFree();
    }

    public static void Unload(Shader shader)
    {
        if (shaderToPool.TryGetValue(shader, out var pool)) pool.DestroyFree();
    }

    public static void UnloadAll()
    {
        foreach (var pool in pathToPool.Values) pool.DestroyFree();
        foreach (var pool in shaderToPool.Values) pool.DestroyFree();
    }

    static bool DespawnIfSpawned(Material mat)
    {
        if (!spawned.Remove(mat, out var pool)) return false;
        pool.Instances.Add(mat);
        return true;
    }

    static void CleanupPools()
    {
        foreach (var (mat, pool) in spawned)
            EngineConsole.Error($"MaterialEx.Cleanup(): Material(from {(pool.Original == null ? "Shader" : "Path")}) is not despawned: {mat.Name} / {pool.Name}");
        spawned.Clear();
        UnloadAll();
        pathToPool.Clear();
        shaderToPool.Clear();
    }

    /// <summary>The materials of one resource, which are copies of it, or of one shader.</summary>
    sealed class Pool(string name, Material? original, Shader? shader)
    {
        public string Name => name;
        public Material? Original => original;
        public List<Material> Instances { get; } = [];

        public Material Spawn()
        {
            var mat = Instances.Count > 0 ? Instances.RemoveLast() : original ? new Material(original) : new Material(shader!);
            if (original) mat.CopyPropertiesFrom(original);
            spawned[mat] = this;
            return mat;
        }

        public void DestroyFree()
        {
            foreach (var mat in Instances) EngineObject.Destroy(mat);
            Instances.Clear();
        }
    }
}
