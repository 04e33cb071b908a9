namespace Quorin;

/// <summary>
/// Copies materials whose values are to be changed. A plain copy belongs to the caller. A managed copy exists once for each state, such as
/// "gray" or "selected", and is shared. A pooled copy has to be returned.
/// </summary>
public static partial class MaterialEx
{
    static readonly Dictionary<string, StateMaterial> pathToMaterial = [];
    static readonly Dictionary<Material, StateMaterial> originalToMaterial = [];
    static readonly Dictionary<Material, StateMaterial> copyToMaterial = [];

    /// <summary>Creates a copy that belongs to the caller; null when there is no such material.</summary>
    public static Material? Instantiate(string path) => ResourcesEx.Instantiate<Material>(path);

    /// <summary>The shared copy of this material for a state; null when there is no such material.</summary>
    public static Material? LoadPathManaged(string path, string state)
    {
        if (pathToMaterial.TryGetValue(path, out var known)) return known.GetOrCopy(state);
        if (Resources.Load<Material>(path) is { } original) return (pathToMaterial[path] = new StateMaterial(original)).GetOrCopy(state);
        EngineConsole.Error("MaterialEx.LoadPathManaged(): No such material: " + path);
        return null;
    }

    public static bool UnloadPathManaged(string path, string state) => pathToMaterial.TryGetValue(path, out var known) && known.Destroy(state);

    public static bool UnloadPathManagedAllState(string path)
    {
        if (!pathToMaterial.Remove(path, out var known)) return false;
        known.DestroyAll();
        return true;
    }

    public static void UnloadPathManagedAll()
    {
        foreach (var known in pathToMaterial.Values) known.DestroyAll();
        pathToMaterial.Clear();
    }

    /// <summary>The shared copy of this material for a state. If the material is such a copy itself, its original is used.</summary>
    public static Material CreateManagedCopy(Material inputMat, string state)
    {
        var original = OriginalOf(inputMat);
        if (!originalToMaterial.TryGetValue(original, out var known)) originalToMaterial[original] = known = new StateMaterial(original);
        return known.GetOrCopy(state);
    }

    /// <summary>Destroys the copies of a material for all states. The material may be one of these copies.</summary>
    public static bool RemoveManagedCopyAll(Material inputMat)
    {
        if (!originalToMaterial.Remove(OriginalOf(inputMat), out var known)) return false;
        known.DestroyAll();
        return true;
    }

    public static void RemoveManagedCopyAll()
    {
        foreach (var known in originalToMaterial.Values) known.DestroyAll();
        originalToMaterial.Clear();
    }

    /// <summary>Destroys all managed and unused materials, and logs those that were taken from a pool and not returned.</summary>
    public static void Cleanup()
    {
        UnloadPathManagedAll();
        RemoveManagedCopyAll();
        CleanupPools();
    }

    static Material OriginalOf(Material material) => copyToMaterial.TryGetValue(material, out var known) ? known.Original : material;

    static bool IsManaged(Material material) => copyToMaterial.ContainsKey(material) || originalToMaterial.ContainsKey(material);

    /// <summary>A material and its copies for the different states.</summary>
    sealed class StateMaterial(Material original)
    {
        readonly Dictionary<string, Material> stateToMaterials = [];

        public Material Original => original;

        public Material GetOrCopy(string state)
        {
            if (stateToMaterials.TryGetValue(state, out var copy)) return copy;
            stateToMaterials[state] = copy = new Material(original);
            copyToMaterial[copy] = this;
            return copy;
        }

        public bool Destroy(string state)
        {
            if (!stateToMaterials.Remove(state, out var copy)) return false;
            copyToMaterial.Remove(copy);
            EngineObject.Destroy(copy);
            return true;
        }

        public void DestroyAll()
        {
            foreach (var state in stateToMaterials.Keys) Destroy(state);
        }
    }
}
