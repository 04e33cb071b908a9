namespace Quorin;

/// <summary>Triggers when another chore has ended, done or cancelled. Starts that chore if it is neither running nor done.</summary>
public sealed class ChoreSignalChoreFinished : ChoreSignal
{
    readonly Chore chore;

    public ChoreSignalChoreFinished(Chore chore) : base(isSharable: true)
    {
        this.chore = chore;
        if (!chore.IsDone && !chore.IsExecuting) chore.Execute();
        if (chore.IsExecuting) chore.OnFinished += Finished;
        else Trigger();
    }

    public override void Cancel()
    {
        chore.OnFinished -= Finished;
        base.Cancel();
    }

    void Finished(Chore finished)
    {
        chore.OnFinished -= Finished;
        Trigger();
    }
}
