using System.Runtime.CompilerServices;

namespace Quorin;

/// <summary>
/// Makes the instances of templates, and keeps those that come back for the next who asks. A component on the instance's top
/// node may have methods "OnSpawn" and "OnDespawn".
/// </summary>
/// <remarks>The pool never switches an instance on: whoever spawns one does, once it is ready to be seen.</remarks>
public static partial class TemplatePool
{
    static readonly Dictionary<string, Pool> pools = [];
    static readonly HashSet<string> markedNames = [];
    static readonly List<string> unloadTargets = [];
    static SceneNode? poolObj;

    /// <summary>Idle instances hang below this switched-off node.</summary>
    public static SceneNode PoolObject => poolObj ? poolObj : poolObj = CreatePoolObject();

    /// <summary>An instance that goes back by <see cref="Despawn(SceneNode, bool)"/>. None when there is no such template.</summary>
    /// <param name="parentPath">No path, or one that leads nowhere: the top of the scene.</param>
    /// <param name="instanceName">None: it keeps its name.</param>
    /// <param name="leavePosRotAsIs">Else it is put at its parent's origin, not turned.</param>
    [OverloadResolutionPriority(1)] // A parent written as null is a missing path.
    public static SceneNode? Spawn(string templateName, string? parentPath = null, string? instanceName = null, bool leavePosRotAsIs = false) =>
        Spawn(templateName, FindParent(parentPath), instanceName, leavePosRotAsIs);

    public static SceneNode? Spawn(string templateName, Transform? parentTr, string? instanceName = null, bool leavePosRotAsIs = false)
    {
        if (GetOrCreatePool(templateName) is not { } pool) return null;
        var obj = pool.TakeIdle() ?? CreateInstance(pool, usePool: true);
        Arrange(obj, parentTr, instanceName, leavePosRotAsIs);
        obj.Send("OnSpawn");
        return obj;
    }

    [OverloadResolutionPriority(1)]
    public static SceneNode? Spawn(string templateName, string? parentPath, string? instanceName, Vector3 pos, Quaternion? rot = null) =>
        Spawn(templateName, FindParent(parentPath), instanceName, pos, rot);

    public static SceneNode? Spawn(string templateName, Transform? parentTr, string? instanceName, Vector3 pos, Quaternion? rot = null) =>
        PlaceAt(Spawn(templateName, parentTr, instanceName, leavePosRotAsIs: true), pos, rot);

    /// <summary>An instance that belongs to the caller, who destroys it. Otherwise as <see cref="Spawn(string, string?, string?, bool)"/>.</summary>
    [OverloadResolutionPriority(1)]
    public static SceneNode? Instantiate(string templateName, string? parentPath = null, string? instanceName = null, bool leavePosRotAsIs = false) =>
        Instantiate(templateName, FindParent(parentPath), instanceName, leavePosRotAsIs);

    public static SceneNode? Instantiate(string templateName, Transform? parentTr, string? instanceName = null, bool leavePosRotAsIs = false)
    {
        if (GetOrCreatePool(templateName) is not { } pool) return null;
        var obj = CreateInstance(pool, usePool: false);
        Arrange(obj, parentTr, instanceName, leavePosRotAsIs);
        return obj;
    }

    [OverloadResolutionPriority(1)]
    public static SceneNode? Instantiate(string templateName, string? parentPath, string? instanceName, Vector3 pos, Quaternion? rot = null) =>
        Instantiate(templateName, FindParent(parentPath), instanceName, pos, rot);

    public static SceneNode? Instantiate(string templateName, Transform? parentTr, string? instanceName, Vector3 pos, Quaternion? rot = null) =>
        PlaceAt(Instantiate(templateName, parentTr, instanceName, leavePosRotAsIs: true), pos, rot);

    /// <summary>Takes a spawned instance back, given as its node or any component on it.</summary>
    /// <param name="wash">Takes receivers and tags from all its nodes, so that it holds nothing of whoever used it.</param>
    public static void Despawn(Component comp, bool wash = true) => Despawn(comp.Node, wash);

    public static void Despawn(SceneNode obj, bool wash = true)
    {
        if (obj.GetComponent<TemplateTag>() is not { } tag)
        {
            EngineConsole.Error("TemplatePool.Despawn(): Can't find the TemplateTag: " + obj.Name);
            return;
        }
        if (!tag.UsePool || tag.IsIdle)
        {
            EngineConsole.Error($"TemplatePool.Despawn(): {(tag.IsIdle ? "Despawned already" : "Created for not Pooled")}: {obj.Name}");
            return;
        }
        if (wash) WashReference(obj.Transform);
        obj.Send("OnDespawn");
        obj.SetActive(false);
        obj.Transform.SetParent(PoolObject.Transform, false);
        if (pools.TryGetValue(tag.TemplateName, out var pool)) pool.AddIdle(obj, tag);
        else EngineObject.Destroy(obj);
    }

    public static void DespawnAll(List<SceneNode> list)
    {
        foreach (var obj in list)
            if (obj)
                Despawn(obj);
        list.Clear();
    }

    public static void DespawnAll<T>(List<T> list) where T : Component
    {
        foreach (var comp in list)
            if (comp)
                Despawn(comp);
        list.Clear();
    }

    static SceneNode CreatePoolObject()
    {
        var obj = new SceneNode("TemplatePool") { HideFlags = HideFlags.HideInHierarchy };
        obj.SetActive(false);
        return obj;
    }

    static Transform? FindParent(string? path) => path.IsNullOrEmpty() ? null : TransformEx.Find(path);

    static SceneNode CreateInstance(Pool pool, bool usePool)
    {
        var obj = EngineObject.Instantiate(pool.Template);
        var tag = obj.GetOrAddComponent<TemplateTag>();
        (tag.TemplateName, tag.UsePool) = (pool.Name, usePool);
        return obj;
    }

    static void Arrange(SceneNode obj, Transform? parentTr, string? instanceName, bool leavePosRotAsIs)
    {
        obj.Transform.SetParent(parentTr, false);
        if (instanceName != null) obj.Name = instanceName;
        if (!leavePosRotAsIs) PlaceAt(obj, Vector3.Zero, null);
    }

    static SceneNode? PlaceAt(SceneNode? obj, Vector3 pos, Quaternion? rot)
    {
        if (obj) (obj.Transform.LocalPosition, obj.Transform.LocalRotation) = (pos, rot ?? Quaternion.Identity);
        return obj;
    }

    static void WashReference(Transform tr)
    {
        EngineAssistant.SetReceiver(tr, null);
        if (tr.GetComponent<TagComponent>() is { } tag) tag.Tag = null;
        for (var i = 0; i < tr.ChildCount; i++) WashReference(tr.GetChild(i));
    }
}
