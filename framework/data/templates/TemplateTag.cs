namespace Quorin;

/// <summary>Tells of which template a node is an instance.</summary>
[OnePerNode]
public sealed class TemplateTag : ScriptComponent
{
    public string TemplateName = "";

    /// <summary>Goes back to <see cref="TemplatePool"/> when it is no longer needed; the others are destroyed.</summary>
    public bool UsePool;

    /// <summary>Set in a template: says so when an instance is destroyed.</summary>
    public bool DebugFlag;

    internal bool IsIdle { get; set; }

    protected override void OnDestroy()
    {
        if (DebugFlag) EngineConsole.Info("Pooled template destroyed: " + Transform.GetFullName());
    }
}
