using System.Collections;

namespace Engine;

/// <summary>A running iterator of a component.</summary>
public sealed class EngineRoutine : EngineWait
{
    internal EngineRoutine(ScriptComponent owner, IEnumerator steps) => (Owner, Steps) = (owner, steps);

    public bool IsDone { get; internal set; }

    internal ScriptComponent Owner { get; }
    internal IEnumerator Steps { get; }
    internal EngineWait? Wait { get; set; }

    /// <summary>The frame in which it yielded nothing; it goes on in a later one.</summary>
    internal int Frame { get; set; }
    internal override bool IsOver => IsDone;
}
