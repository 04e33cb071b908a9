namespace Varnok;

/// <summary>
/// A piece falls cell by cell: first on the grid, then on the screen. Speed goes over from one cell to the next, and a fast piece
/// passes several in a frame.
/// </summary>
public abstract partial class Tile
{
    const float TILT = 10;

    // Of the present step, in the world and on the grid.
    Vector3 fromPos, toPos;
    PointI destCell = Coordinates.INVALID_CELL;

    /// <summary>Begins to fall, or goes on, if gravity lets it.</summary>
    public virtual bool TryToDrop()
    {
        if (!IsDroppable() || Grid.IsLocked(Cell, this)) return false;
        destCell = Gravity.GetNextCell(Cell);
        if (destCell == Cell) return false;
        // It has to go off where its bomb sees it.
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

    /// <summary>The grid calls it when nobody holds the piece's cell for an action any more, or one less does.</summary>
    public void OnCellUnlocked()
    {
        if (CurrentState == State.Idle) TryToDrop();
    }

    /// <summary>It has landed.</summary>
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

    /// <summary>What empties below a landing piece lets it fall on.</summary>
    [FSM(State.DropEnd)]
    void DropEndUpdating(Updating evt) => TryToDrop();
}
