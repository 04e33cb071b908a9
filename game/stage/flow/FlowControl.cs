using System.Collections;

namespace Varnok;

/// <summary>
/// Asks in a fixed order what is to be done each time the board has come to rest. Each step belongs to one service, which may
/// take its time.
/// </summary>
public class FlowControl : ResettableEntity
{
    static readonly Step[] steps = Enum.GetValues<Step>();

    readonly FlowControlRequest request = new();

    // Set up before it.
    [Injection] readonly Stage stage = null!;
    [Managed] Chore? chore;
    bool isReserved;

    public enum Step { NextScene, CubeBooster, GiftBox, Shuffle, StageFinish, ActiveAdviser }

    /// <summary>What a step wants next: go on, run the steps anew, or nothing more in this play.</summary>
    public enum Control { Continue, Reset, Stop }

    /// <summary>Sent with its step as filter.</summary>
    public class FlowControlRequest : RequestBase
    {
        public Step Step;
        public Control Control;
        Chore? work;

        /// <summary>Replies when the routine has ended, however it ends: a step that fails must not hold the play for ever.</summary>
        public void ReplyAfter(IEnumerator routine)
        {
            work = Chore.Create(routine);
            work.OnFinished = _ => Reply();
            work.Execute();
        }

        internal void Cancel()
        {
            if (work != null) work.OnFinished = null;
            work?.Cancel();
            work = null;
        }
    }

    public class DoFlowControlCall : MessageBase;

    /// <summary>Asks all steps once more. Ignored while the board moves: its rest asks anyway.</summary>
    public void DoFlowControl()
    {
        if (!stage.IsStable) return;
        isReserved = true;
        if (!chore!.IsExecuting) chore.Execute();
    }

    protected override bool OnSetup()
    {
        chore = Chore.Create(RunPasses);
        return true;
    }

    protected override void OnCleanup()
    {
        isReserved = false;
        request.Cancel();
    }

    /// <summary>A pass that is asked for during a pass follows it.</summary>
    IEnumerator RunPasses()
    {
        while (isReserved)
        {
            isReserved = false;
            foreach (var step in steps) yield return Run(step);
        }
    }

    IEnumerator Run(Step step)
    {
        (request.Step, request.Control) = (step, Control.Continue);
        yield return WaitFor.Reply(request, step);
        if (request.Control == Control.Reset) yield return RunPasses();
        else if (request.Control == Control.Stop) yield return WaitFor.Resume();
    }

    [Handler] void Handler(StageDirectorModule.StageEntered msg) => DoFlowControl();
    [Handler] void Handler(Stage.Stabled msg) => DoFlowControl();
    [Handler] void Handler(Stage.Finished msg) => DoFlowControl();
    [Handler] void Handler(DoFlowControlCall msg) => DoFlowControl();
}
