/*
 * Closes the frame that InitialExecution opens: its run order of 1000 against -1000 puts
 * GameSystem.LastUpdate after GameSystem.Update. OnLateUpdate then ends the frame, and a coroutine
 * started on waking calls OnDisplaying at each end of frame.
 */
using System.Collections;

namespace Quorin;

/// <summary>Does what must come after all other components in each frame.</summary>
[RunOrder(SCRIPT_EXE_ORDER)]
public class LastExecution : ScriptComponent
{
    public const int SCRIPT_EXE_ORDER = 1000;

    protected override void OnWake() => StartRoutine(ReportDisplaying());

    protected override void OnFixedUpdate() => GameSystem.EndFixedUpdate();

    protected override void OnUpdate() => GameSystem.LastUpdate();

    protected override void OnLateUpdate()
    {
        GameSystem.LateUpdate();
        GameSystem.EndFrame();
    }

    static IEnumerator ReportDisplaying()
    {
        while (true)
        {
            yield return EndOfFrame.Wait;
            GameSystem.OnDisplaying();
        }
    }
}
