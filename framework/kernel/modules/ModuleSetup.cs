namespace Quorin;

/// <summary>Keeps a module registered for as long as its node lives.</summary>
public class ModuleSetup : ScriptComponent
{
    /// <summary>Full name of the module's class.</summary>
    public string ModuleName = "";

    protected override void OnWake()
    {
        if (ModuleName.Length == 0) return;
        if (GameSystem.IsInitialized) GameSystem.DynamicRegisterModule(ModuleName, null, ModulePriority.Default);
        else EngineConsole.Error("ModuleSetup.Awake(): GameSystem not initialized.");
    }

    protected override void OnDestroy()
    {
        if (ModuleName.Length > 0 && GameSystem.IsInitialized) GameSystem.DynamicUnregisterModule(ModuleName);
    }
}
