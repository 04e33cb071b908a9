namespace Quorin;

/// <summary>Triggers when a tween has ended. Cancelling the signal stops the tween where it is.</summary>
public sealed class ChoreSignalTweenCompletion : ChoreSignal
{
    readonly Tween tweener;

    public ChoreSignalTweenCompletion(Tween tweener) : base(isSharable: true)
    {
        this.tweener = tweener;
        if (tweener.IsDone) Trigger();
        else tweener.Completed += Completed;
    }

    public override void Cancel()
    {
        tweener.Completed -= Completed;
        tweener.Kill();
        base.Cancel();
    }

    void Completed()
    {
        tweener.Completed -= Completed;
        Trigger();
    }
}
