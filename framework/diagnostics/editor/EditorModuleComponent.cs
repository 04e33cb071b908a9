namespace Quorin;

/// <summary>Names the modules that an editor starts together with a scene.</summary>
public class EditorModuleComponent : ScriptComponent
{
    public List<string> ModuleNames = [];
    public bool PrintLoadTime;
}
