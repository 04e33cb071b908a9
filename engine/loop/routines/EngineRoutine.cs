using System.Collections;

namespace Engine;

/// <summary>A routine of a component: its steps run over several frames.</summary>
public sealed class EngineRoutine : EngineWait
{
    internal EngineRoutine(ScriptComponent owner, IEnumerator steps) => (Owner, Steps) = (owner, steps);

    public bool IsDone { get; internal set; }

    internal ScriptComponent Owner { get; }
    internal IEnumerator Steps { get; }
    internal EngineWait? Wait { get; set; }

    /// <summary>The frame in which the routine has last run; after a plain yield it goes on in a later one.</summary>
    internal int Frame { get; set; }
    internal override bool IsOver => IsDone;
}
