namespace Quorin;

/// <summary>Marks a node as an instance of a template.</summary>
[OnePerNode]
public sealed class TemplateTag : ScriptComponent
{
    public string TemplateName = "";

    /// <summary>Whether the instance returns to <see cref="TemplatePool"/> when it is no longer needed. If not, it is destroyed.</summary>
    public bool UsePool;

    /// <summary>Set this in a template to log when one of its instances is destroyed.</summary>
    public bool DebugFlag;

    internal bool IsIdle { get; set; }

    protected override void OnDestroy()
    {
        if (DebugFlag) EngineConsole.Info("Pooled template destroyed: " + Transform.GetFullName());
    }
}
