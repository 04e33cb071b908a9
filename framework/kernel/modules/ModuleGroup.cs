/*
 * Wraps a group id so that stacking and tagging can be chained. Each chained call changes
 * GameSystem.GroupManager at once and returns the same handle. Nothing is kept here but the id, so
 * copies of the struct refer to the same group.
 */
namespace Quorin;

/// <summary>Declares a group of modules: <c>ModuleGroup.Define("Town").TopOf("Service").HasExclusiveTag("State")</c>.</summary>
public readonly struct ModuleGroup
{
    readonly string id;

    ModuleGroup(string id) => this.id = id;

    public static implicit operator string(ModuleGroup group) => group.id;

    public static ModuleGroup Define(string id)
    {
        // Throws if the id is already defined.
        GameSystem.GroupManager.DefineGroup(id);
        return new ModuleGroup(id);
    }

    public static bool IsDefined(string id) => GameSystem.GroupManager.FindGroup(id) != null;

    public ModuleGroup TopOf(ModuleGroup bottom) => TopOf(bottom.id);

    public ModuleGroup TopOf(string bottomId)
    {
        // The lower group comes first: Define("Town").TopOf("Service") ends in
        // SetBottomOf("Service", "Town"), which throws if either is undefined.
        GameSystem.GroupManager.SetBottomOf(bottomId, id);
        return this;
    }

    public ModuleGroup HasExclusiveTag(string tag)
    {
        GameSystem.GroupManager.SetExclusiveTag(id, tag);
        return this;
    }

    public void Add(IModule module, ModulePriority priority) => GameSystem.RegisterModule(module, id, priority);

    public void Cleanup(bool includeTopGroup) => GameSystem.UnregisterModuleGroup(id, includeTopGroup);

    public bool IsActivated() => GameSystem.GroupManager.IsGroupActivated(id);
}
