namespace Quorin;

/// <summary>The developer variables. None is registered yet, so none is found.</summary>
public class Watcher
{
    public void Initialize() { }

    public void Cleanup() { }

    public void RegisterDevVariableGroups() { }

    public void Update() { }

    /// <summary>False when there is no variable of that name, such as "UIOptions.ShowFps".</summary>
    public bool EditVariable(string fullName, string value)
    {
        EngineConsole.Error("Watcher.EditVariable(): Can't find such variable: " + fullName);
        return false;
    }
}
