namespace Varnok;

// The part of a piece that lets it fall, cell by cell: first on the grid, then on the screen. The speed carries over from one cell to the
// next, and a fast piece passes several in one frame.
public abstract partial class Tile
{
    const float TILT = 10;

    // Start and end of the step that is under way, in the world and on the grid.
    Vector3 fromPos, toPos;
    PointI destCell = Coordinates.INVALID_CELL;

    /// <summary>Starts the fall, or continues it, if the next cell is free. Returns false when the piece stays.</summary>
    public virtual bool TryToDrop()
    {
        if (!IsDroppable() || Grid.IsLocked(Cell, this)) return false;
        destCell = Gravity.GetNextCell(Cell);
        if (destCell == Cell) return false;
        // A bomb that was set off must explode within the current scene, where its explosion can reach it.
        if (this is BombTile { IsUsed: true } && !Grid.IsActive(destCell)) return false;

        (fromPos, toPos) = (Coordinates.CellToWorld(Cell), Coordinates.CellToWorld(destCell));
        if (destCell.x != Cell.x) Animator.PlayTilt(destCell.x > Cell.x ? -TILT : TILT);
        if (CurrentState is not (State.Drop or State.DropWait))
        {
            Fsm.SwitchTo(State.DropWait);
            return true;
        }
        beginDropMsg.FromCell = Cell;
        if (!Grid.Move(this, destCell)) return false;
        Fsm.SwitchTo(State.Drop);
        Dispatch(beginDropMsg);
        return true;
    }

    /// <summary>Called by the grid whenever somebody stops holding the piece's cell; the piece then tries to fall.</summary>
    public void OnCellUnlocked()
    {
        if (CurrentState == State.Idle) TryToDrop();
    }

    /// <summary>Called when the piece has landed.</summary>
    protected virtual void OnDropEnd() { }

    [FSM(State.DropWait)]
    void DropWaitUpdating(Updating evt)
    {
        if (!TimeEx.HasCome(Fsm.StateBeginTime + (Fsm.PrevState == State.DropEnd ? StageOptions.ReDropDelay : StageOptions.DropDelay))) return;
        if (TryToDrop()) Animator.PlayDrop(toPos, StageOptions.InitialVeloecity, 0, DropAnimation.Option.None);
        else Fsm.SwitchTo(State.Idle);
    }

    void OnDropCompleted(DropAnimation drop)
    {
        if (!TryToDrop())
        {
            Fsm.SwitchTo(State.DropEnd);
            return;
        }
        Dispatch(dropContinueMsg);
        Animator.PlayDrop(toPos, drop.Velocity, drop.ExcessTrip, DropAnimation.Option.None);
    }

    [FSM(State.DropEnd)]
    void DropEndBegin(BeginState evt)
    {
        Animator.PlayLanding(Vector3.Normalize(toPos - fromPos));
        Dispatch(droppedMsg);
        OnDropEnd();
    }

    /// <summary>Lets a landing piece fall on when a cell below it becomes empty.</summary>
    [FSM(State.DropEnd)]
    void DropEndUpdating(Updating evt) => TryToDrop();
}
