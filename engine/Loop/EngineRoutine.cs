namespace Engine;

/// <summary>A running iterator of a component.</summary>
public sealed class EngineRoutine : EngineWait
{
    public bool IsDone { get; internal set; }

    internal override bool IsOver => IsDone;
}
