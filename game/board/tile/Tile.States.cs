namespace Varnok;

public abstract partial class Tile
{
    bool hasWarnedOfUnplaced;

    /// <summary>Called once a frame while the piece rests.</summary>
    protected virtual void OnIdleUpdating() { }

    [FSM(State.Unplaced)]
    void UnplacedBegin(BeginState evt) => hasWarnedOfUnplaced = false;

    [FSM(State.Unplaced)]
    void UnplacedUpdating(Updating evt)
    {
        if (hasWarnedOfUnplaced || Scouter.IsActive()) return;
        hasWarnedOfUnplaced = true;
        EngineConsole.Warning("Exist unplaced tile...!!");
    }

    [FSM(State.Idle)]
    void IdleBegin(BeginState evt)
    {
        View.Position = Cell.ToVector2() + GetViewAdjustVector();
        var wasSwapped = Fsm.PrevState == State.Swap;
        if (wasSwapped) Dispatch(swappedMsg);
        Dispatch(idledMsg);
        // This comes last, because it may take the piece off the board.
        if (wasSwapped) OnSwapped();
    }

    [FSM(State.Idle)]
    void IdleUpdating(Updating evt)
    {
        TryToDrop();
        OnIdleUpdating();
    }

    /// <summary>Ends the current state when its own animation has ended; other animations that run at the same time don't matter.</summary>
    [Handler]
    void Handler(TileAnimator.Completed msg)
    {
        switch (CurrentState, msg.Animation)
        {
            case (State.Swap, SwapAnimation):
            case (State.SwapFail, SwapFailAnimation):
            case (State.Relocating, RelocatingAnimation):
                View.SetSortingOrder(StageSortingOrder.Tile);
                Fsm.SwitchTo(State.Idle);
                break;
            case (State.MoveFail, MoveFailAnimation):
            case (State.DropEnd, LandingAnimation):
                Fsm.SwitchTo(State.Idle);
                break;
            case (State.Drop, DropAnimation drop):
                OnDropCompleted(drop);
                break;
            case (State.FadeOut, ShuffleFadeOutAnimation):
                Fsm.SwitchTo(State.Unplaced);
                Dispatch(fadedOutMsg);
                break;
            case (State.Destroying or State.Exiling, TileDestroyAnimation):
                Fsm.SwitchTo(State.Unplaced);
                break;
        }
    }
}
