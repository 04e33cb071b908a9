namespace Quorin;

/// <summary>Names a module that belongs to a part of the scene and is registered together with it.</summary>
public class ModuleTag : ScriptComponent
{
    /// <summary>Full name of the module's class.</summary>
    public string ModuleName = "";

    /// <summary>Registers the modules named on a node and below, parents first.</summary>
    public static void Register(Transform transform)
    {
        if (transform.GetComponent<ModuleTag>() is { ModuleName.Length: > 0 } tag)
            GameSystem.DynamicRegisterModule(tag.ModuleName, null, ModulePriority.Default);
        for (var i = 0; i < transform.ChildCount; i++) Register(transform.GetChild(i));
    }

    /// <summary>Unregisters the modules named on a node and below, children first.</summary>
    public static void Unregister(Transform transform)
    {
        for (var i = 0; i < transform.ChildCount; i++) Unregister(transform.GetChild(i));
        if (transform.GetComponent<ModuleTag>() is { ModuleName.Length: > 0 } tag)
            GameSystem.DynamicUnregisterModule(tag.ModuleName);
    }
}
