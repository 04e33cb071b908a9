using System.Runtime.CompilerServices;

namespace Quorin;

/// <summary>
/// Creates instances of templates, and reuses those that are returned. Components on an instance's top node can have methods "OnSpawn" and
/// "OnDespawn", which are called when it is taken and returned.
/// </summary>
/// <remarks>The pool never switches an instance on. Whoever takes one has to do that when it is ready to be seen.</remarks>
public static partial class TemplatePool
{
    static readonly Dictionary<string, Pool> pools = [];
    static readonly HashSet<string> markedNames = [];
    static readonly List<string> unloadTargets = [];
    static SceneNode? poolObj;

    /// <summary>The node that holds all idle instances. It is switched off.</summary>
    public static SceneNode PoolObject => poolObj ? poolObj : poolObj = CreatePoolObject();

    /// <summary>Takes an instance, to be returned by <see cref="Despawn(SceneNode, bool)"/>; null when there is no such template.</summary>
    /// <param name="parentPath">Where the instance goes. Without a path, or when there is no such node, it is the top of the scene.</param>
    /// <param name="instanceName">The new name of the instance; null keeps the present one.</param>
    /// <param name="leavePosRotAsIs">
    /// Whether to keep the position and rotation. Otherwise the instance is put at its parent's origin.
    /// </param>
    [OverloadResolutionPriority(1)] // Makes null as a parent mean "no path".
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

    /// <summary>Creates an instance that the caller has to destroy. The parameters are those of <c>Spawn</c>.</summary>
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

    /// <summary>Returns an instance to its pool. It can be given as its top node or any component on that.</summary>
    /// <param name="wash">Whether to clear receivers and tags on all its nodes, so that it refers to nothing of its last user.</param>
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
