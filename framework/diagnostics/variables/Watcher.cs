namespace Quorin;

/// <summary>Finds, changes and reports the developer variables.</summary>
public class Watcher
{
    public void Initialize() { }

    public void Cleanup() { }

    public void RegisterDevVariableGroups() { }

    public void Update() { }
}
