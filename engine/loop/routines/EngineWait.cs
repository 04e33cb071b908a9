namespace Engine;

/// <summary>The base of everything that an engine routine can wait for. Chores of the framework can't wait for these.</summary>
public abstract class EngineWait
{
    internal abstract bool IsOver { get; }
}
