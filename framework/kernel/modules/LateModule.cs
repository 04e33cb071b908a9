namespace Quorin;

/// <summary>A module that is also called in the late update.</summary>
public interface ILateUpdate
{
    int LateUpdatePriority { get; }
    void LateUpdate();
}

public class LateModule : Module, ILateUpdate
{
    public virtual int LateUpdatePriority => (int)ModulePriority.Default;
    public virtual void LateUpdate() { }
}
