namespace Quorin;

/// <summary>A module that is also called in the late update, lowest priority first.</summary>
public interface ILateUpdate
{
    int LateUpdatePriority { get; }
    void LateUpdate();
}
