using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>The callbacks that reach only components whose class overrides them.</summary>
[Flags]
internal enum Callbacks
{
    None = 0, Start = 1, FixedUpdate = 2, Update = 4, LateUpdate = 8, Pause = 16, Focus = 32, Quit = 64,
    BeforeParentChange = 128, ParentChanged = 256, ChildrenChanged = 512,
    Visible = 1024, Invisible = 2048, BeforeCull = 4096, BeforeRender = 8192, AfterRender = 16384, CameraImage = 32768, Overlay = 65536,
}

/// <summary>What the loop knows of a component class: its run order and the callbacks that it overrides.</summary>
internal sealed class ComponentKind
{
    static readonly ConcurrentDictionary<Type, ComponentKind> kinds = new();

    ComponentKind(Type type)
    {
        Order = type.GetCustomAttribute<RunOrderAttribute>()?.Order ?? 0;
        for (var level = type; level is not null && OnePerNode is null; level = level.BaseType)
            if (level.IsDefined(typeof(OnePerNodeAttribute), inherit: false))
                OnePerNode = level;
        if (!type.IsSubclassOf(typeof(ScriptComponent))) return;
        IsDrawn = type.IsAssignableTo(typeof(IDrawn)) || type.IsAssignableTo(typeof(IDrawGroup)) || type.IsAssignableTo(typeof(IDrawFilter));
        foreach (var callback in Enum.GetValues<Callbacks>())
            if (callback != Callbacks.None && Overrides(type, "On" + callback))
                Callbacks |= callback;
    }

    public int Order { get; }
    public Callbacks Callbacks { get; }

    /// <summary>Whether the class takes part in drawing, so that its components are in the <see cref="DrawTree"/> while enabled.</summary>
    public bool IsDrawn { get; }

    /// <summary>The class of which a node can carry only one component; null when there is no such limit.</summary>
    public Type? OnePerNode { get; }

    public static ComponentKind Of(Type type) => kinds.GetOrAdd(type, static t => new(t));
    public bool Has(Callbacks callback) => (Callbacks & callback) != 0;

    static bool Overrides(Type type, string name)
    {
        var method = typeof(ScriptComponent).GetMethod(name, BindingFlags.Instance | BindingFlags.NonPublic)!;
        for (var level = type; level != typeof(ScriptComponent); level = level.BaseType!)
            if (level.GetMethod(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly, method.GetParameters().Select(p => p.ParameterType).ToArray()) is { IsVirtual: true } own
                && own.GetBaseDefinition() == method)
                return true;
        return false;
    }
}
