namespace Varnok;

// The part of a piece that puts it on the board, and that shows swaps and shuffles.
public abstract partial class Tile
{
    /// <summary>Shows the piece in a cell without putting it on the grid, as for a piece inside an overlay.</summary>
    public virtual void Place(PointI cell)
    {
        Show();
        View.Position = cell.ToVector2() + GetViewAdjustVector();
        Grid.Unoccupy(this);
        Cell = cell;
        Fsm.SwitchTo(State.Placed);
    }

    /// <summary>Puts the piece on the grid and shows it in the cell. Returns false when the cell is taken.</summary>
    public virtual bool Deploy(PointI cell)
    {
        var wasPlaced = IsPlaced();
        if (!EnterGrid(cell, wasPlaced)) return false;
        if (!wasPlaced)
        {
            Show();
            View.Position = cell.ToVector2() + GetViewAdjustVector();
            Animator.PlayPopIn();
        }
        Fsm.SwitchTo(State.Idle);
        Dispatch(deployedMsg);
        return true;
    }

    /// <summary>Puts the piece on the grid and lets it fall into its cell. Returns false when that is impossible.</summary>
    /// <param name="from">The cell where the fall begins on the screen.</param>
    /// <param name="initialTrip">The part of the way that the piece has fallen already, in world units.</param>
    public virtual bool Deploy(PointI cell, PointI from, float initialVelocity, float initialTrip, DropAnimation.Option options)
    {
        if (!IsDroppable() || !EnterGrid(cell, false)) return false;
        (fromPos, toPos) = (Coordinates.CellToWorld(from), Coordinates.CellToWorld(cell));
        View.PositionRaw = fromPos;
        Show();
        Fsm.SwitchTo(State.Drop);
        Dispatch(deployedMsg);
        Animator.PlayDrop(Coordinates.CellToWorld(Cell), initialVelocity, initialTrip, options);
        return true;
    }

    /// <summary>Takes the piece off the grid, so that it can be moved to another cell.</summary>
    public virtual void Isolate()
    {
        Grid.Unoccupy(this);
        Fsm.SwitchTo(State.Isolated);
        Dispatch(isolatedMsg);
    }

    /// <summary>Plays the swap after the grid has exchanged the piece with its neighbour.</summary>
    public void Swap(bool isUpper)
    {
        if (!IsActive()) return;
        Animator.PlaySwap(Coordinates.CellToWorld(Cell), isUpper);
        Fsm.SwitchTo(State.Swap);
    }

    /// <summary>Plays a swap that matches nothing: the piece moves to the other cell and back.</summary>
    public void SwapFail(PointI to, bool isUpper)
    {
        if (!IsActive()) return;
        Animator.PlaySwapFail(Coordinates.CellToWorld(to - Cell), Coordinates.CellToWorld(Cell), isUpper);
        Fsm.SwitchTo(State.SwapFail);
    }

    /// <summary>Plays a bump against a cell that the piece can't enter.</summary>
    public void MoveFail(PointI to)
    {
        if (!IsActive() || !IsSwapable()) return;
        Animator.PlayMoveFail(Coordinates.CellToWorld(to - Cell));
        SoundModule.PlaySound(moveFailedSound);
        Fsm.SwitchTo(State.MoveFail);
    }

    /// <summary>Moves the piece on the screen to the cell that a shuffle has given it.</summary>
    public virtual void Relocate()
    {
        View.SetSortingOrder(StageSortingOrder.SwapTile);
        Animator.PlayRelocating(Coordinates.CellToWorld(Cell));
        Fsm.SwitchTo(State.Relocating);
    }

    public void FadeOut()
    {
        Animator.PlayShuffleFadeOut();
        Fsm.SwitchTo(State.FadeOut);
    }

    public void FadeIn(PointI cell)
    {
        Place(cell);
        Deploy(cell);
        Animator.PlayShuffleFadeIn();
    }

    /// <summary>Called when the piece has come to rest after a swap.</summary>
    protected virtual void OnSwapped() { }

    void Show() => View.Node.SetActive(true);

    bool EnterGrid(PointI cell, bool isPlaced)
    {
        if (!isPlaced && CurrentState is not (State.Unplaced or State.Isolated))
        {
            EngineConsole.Warning("Already deployed..");
            return false;
        }
        if (!Grid.Occupy(this, cell))
        {
            if (!Scouter.IsActive()) EngineConsole.Error($"{cell} 위치에 이미 다른 타일이 있습니다.");
            return false;
        }
        DeployOrder = Stage.GetDeployOrder();
        Animator.OverrideReceiver = null;
        return true;
    }
}
