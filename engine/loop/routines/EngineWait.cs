namespace Engine;

/// <summary>Whatever an engine routine may wait for. A framework chore refuses these.</summary>
public abstract class EngineWait
{
    internal abstract bool IsOver { get; }
}
