namespace Quorin;

/// <summary>Finds, changes and reports the developer variables.</summary>
public class Watcher
{
    public void Initialize() { }

    public void Cleanup() { }

    public void RegisterDevVariableGroups() { }

    public void Update() { }

    public void EditVariable(string fullname, string value) => EngineConsole.Error("Watcher.EditVariable(): Can't find such variable: " + fullname);
}
