using System.Collections;

namespace Varnok;

/// <summary>Runs the steps that are due whenever the board comes to rest, in a fixed order; other classes carry them out.</summary>
public class FlowControl : ResettableEntity
{
    static readonly Step[] steps = Enum.GetValues<Step>();

    readonly FlowControlRequest request = new();

    [Injection] readonly Stage stage = null!;
    [Managed] Chore? chore;
    bool isReserved;

    public enum Step { NextScene, CubeBooster, GiftBox, Shuffle, StageFinish, ActiveAdviser }

    /// <summary>What a step wants next: the following step, all steps from the first one, or none until the game goes on.</summary>
    public enum Control { Continue, Reset, Stop }

    /// <summary>Sent for each step, with the step as its filter.</summary>
    public class FlowControlRequest : RequestBase
    {
        public Step Step;
        public Control Control;
        Chore? work;

        /// <summary>Replies when the routine has ended, even with an error, as a step that never replies would stop the game.</summary>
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

    /// <summary>Runs all steps once more. Does nothing while the board moves, because its next rest runs them anyway.</summary>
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

    /// <summary>Runs the steps, and again after that if it was asked for meanwhile.</summary>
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
