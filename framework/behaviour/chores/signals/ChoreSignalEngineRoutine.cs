using System.Collections;

namespace Quorin;

/// <summary>Triggers when a routine of the engine has ended.</summary>
public sealed class ChoreSignalEngineRoutine : ChoreSignal
{
    public ChoreSignalEngineRoutine(EngineRoutine routine) : base(isSharable: true) =>
        GameSystem.CoroutineProcessor!.StartRoutine(TriggerAfter(routine));

    IEnumerator TriggerAfter(EngineRoutine routine)
    {
        yield return routine;
        Trigger();
    }
}
