namespace Quorin;

/// <summary>
/// Fills members that are marked with <see cref="SceneNodeAttribute"/>, <see cref="SceneObjectAttribute"/>, <see cref="AssetAttribute"/> or
/// <see cref="TemplateAttribute"/>, in this order, and releases them in reverse. If a member can't be filled, that is logged and it stays
/// as it is.
/// </summary>
/// <remarks>Releases whatever the members hold at that time, so their owner must not change them.</remarks>
public static partial class AssetInjector
{
    static readonly Dictionary<Type, ClassInfo> classInfos = [];
    static readonly Pool<WorkingSet> workingSets = new();

    public static void Inject(object obj) => Inject(obj, GetOrCreateClassInfo(obj.GetType()).Members);

    /// <summary>Fills the static members of a class.</summary>
    public static void Inject(Type type) => Inject(null, GetOrCreateClassInfo(type).StaticMembers);

    public static void Uninject(object obj) => Uninject(obj, FindClassInfo(obj.GetType())?.Members);

    public static void Uninject(Type type) => Uninject(null, FindClassInfo(type)?.StaticMembers);

    internal static ClassInfo GetOrCreateClassInfo(Type type)
    {
        if (classInfos.TryGetValue(type, out var info)) return info;
        var parent = type.BaseType == null || type.BaseType == typeof(object) ? null : GetOrCreateClassInfo(type.BaseType);
        return classInfos[type] = new ClassInfo(type, parent);
    }

    static ClassInfo? FindClassInfo(Type type)
    {
        if (classInfos.TryGetValue(type, out var info)) return info;
        EngineConsole.Error("AssetInjector.Uninject(): This type have never injected: " + type.Name);
        return null;
    }

    static void Inject(object? obj, MemberList members)
    {
        if (members.ToInject.Length == 0) return;
        var set = workingSets.Spawn();
        foreach (var member in members.ToInject) member.Inject(obj, set);
        set.Forget();
        workingSets.Despawn(set);
    }

    static void Uninject(object? obj, MemberList? members)
    {
        if (members == null || members.ToInject.Length == 0) return;
        var set = workingSets.Spawn();
        foreach (var member in members.ToUninject)
            try
            {
                member.Uninject(obj, set);
            }
            catch (Exception e)
            {
                // If one member fails, the instances of the others must still be released.
                EngineConsole.Exception(e);
            }
        set.Release();
        workingSets.Despawn(set);
    }

    /// <summary>What the members of one owner share while they are filled or released.</summary>
    internal sealed class WorkingSet
    {
        public Dictionary<string, SceneNode> SceneNodes { get; } = [];
        public Dictionary<string, SceneNode> InstantiatedTemplates { get; } = [];
        public Dictionary<string, SceneNode> SpawnedTemplates { get; } = [];

        public void Forget()
        {
            SceneNodes.Clear();
            InstantiatedTemplates.Clear();
            SpawnedTemplates.Clear();
        }

        /// <summary>Releases the instances first, because they may be below the nodes.</summary>
        public void Release()
        {
            foreach (var instance in InstantiatedTemplates.Values) EngineObject.Destroy(instance);
            foreach (var instance in SpawnedTemplates.Values) TemplatePool.Despawn(instance);
            foreach (var node in SceneNodes.Values)
                if (node)
                    SceneNodeEx.Destroy(node);
            Forget();
        }
    }
}
