/*
 * Gives modules an empty late update at default priority to override.
 */
namespace Quorin;

public class LateModule : Module, ILateUpdate
{
    /// <summary>
    /// Read once, when the module is registered.
    /// </summary>
    public virtual int LateUpdatePriority => (int)ModulePriority.Default;
    public virtual void LateUpdate() { }
}
