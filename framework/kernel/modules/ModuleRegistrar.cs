/*
 * Takes a module into its group, then provides its requirements, wires it and hands it to the
 * module manager; a refusal or a wiring exception undoes the steps before it. Removal leaves the
 * group first, then lets the module clean up while still wired, and only then unwires it and
 * releases its requirements. The requirement manager removes its own modules through
 * ICordInnerAPI, which skips the check in Unregister.
 */
namespace Quorin;

/// <summary>Adds modules to one loop and removes them: puts them into their group, provides what they require, and wires them up.</summary>
/// <param name="unwire">Undoes <paramref name="wire"/>, even if that got only halfway.</param>
sealed class ModuleRegistrar(
    ObjectGroupManager groups, RequirementManager requirements, ModuleManager modules, Action<IModule> wire, Action<IModule> unwire)
    : ICordInnerAPI
{
    public bool Register(IModule module, string? groupId, int priority)
    {
        // Checked before anything is touched, as a repeated registration would otherwise count the
        // requirements and wire the module again before modules.Add refused it.
        if (modules.Contains(module))
        {
            EngineConsole.Error("ModuleManager.AddModule(): Registered twice: " + module.GetType().FullName);
            return false;
        }
        if (!groupId.IsNullOrEmpty() && !groups.AddMember(groupId, module)) return false;
        if (!requirements.AssureRequirement(module))
        {
            // A failed AssureRequirement keeps no required module, so only the group place is left
            // to undo.
            groups.RemoveMember(module);
            return false;
        }
        try
        {
            wire(module);
        }
        catch (Exception e)
        {
            EngineConsole.Exception(e);
            Release(module);
            groups.RemoveMember(module);
            return false;
        }
        // Comes last because Add calls OnRegistered, which may use the wiring and the required
        // modules.
        return modules.Add(module, priority);
    }

    public bool Unregister(IModule module)
    {
        if (!requirements.IsManaged(module)) return DoUnregister(module);
        EngineConsole.Error($"GameSystem.UnregisterModule(): {module.GetType().FullName} is craeted by Requirement. You shouldn't unregister manually. ");
        return false;
    }

    public void UnregisterGroup(string groupId, bool includeTopGroup)
    {
        if (includeTopGroup)
        {
            foreach (var stacked in groups.GetTopmostGroupList(groupId)) UnregisterGroup(stacked.Id, includeTopGroup: false);
            return;
        }
        var members = groups.GetGroup(groupId).Members;
        while (members.Count > 0)
        {
            var module = (IModule)members[^1];
            // Leaving the group here shortens the list even if Unregister returns false, so the
            // loop ends. A refusal means that a group above still has members.
            if (!groups.RemoveMember(module)) return;
            Unregister(module);
        }
    }

    public void UnregisterAll(bool includeSystemModule)
    {
        var all = new List<IModule>();
        modules.Gather(all);
        foreach (var module in all)
            if (!groups.IsAdded(module) && !requirements.IsManaged(module))
                Unregister(module);
        // Upper groups come first, since RemoveMember refuses while a group above has members.
        foreach (var group in groups.GetTopmostGroupList())
            if (includeSystemModule || group.Id != BuiltinModuleGroup.SYSTEM)
                UnregisterGroup(group.Id, includeTopGroup: false);
        if (!includeSystemModule) return;
        // This call spares residents with needs declared by calls; the next one drops those needs
        // as well.
        requirements.ReleaseAllAutoResidents();
        requirements.ReleaseAllResidents();
    }

    bool ICordInnerAPI.UnregisterModule(IModule module) => DoUnregister(module);

    bool DoUnregister(IModule module)
    {
        // A refusal by the group leaves the module registered. Remove runs OnUnregistering, so
        // Release has to wait until that is done.
        if (!groups.RemoveMember(module) || !modules.Remove(module)) return false;
        Release(module);
        return true;
    }

    void Release(IModule module)
    {
        unwire(module);
        Guard.Run(module, requirements.ReleaseRequirement);
    }
}
