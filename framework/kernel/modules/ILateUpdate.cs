namespace Quorin;

/// <summary>Implemented by modules that are also called in the late update, lowest priority first.</summary>
public interface ILateUpdate
{
    int LateUpdatePriority { get; }
    void LateUpdate();
}
