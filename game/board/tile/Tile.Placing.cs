namespace Varnok;

/// <summary>How a piece comes onto the board, and what the player and the shuffle do with it there.</summary>
public abstract partial class Tile
{
    /// <summary>Shows the piece in a cell without putting it on the grid.</summary>
    public virtual void Place(PointI cell)
    {
        Show();
        View.Position = cell.ToVector2() + GetViewAdjustVector();
        Grid.Unoccupy(this);
        Cell = cell;
        Fsm.SwitchTo(State.Placed);
    }

    /// <summary>Puts the piece on the grid where it stands. False when the cell is taken.</summary>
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

    /// <summary>Lets the piece fall in.</summary>
    /// <param name="from">Where it is seen first.</param>
    /// <param name="initialTrip">How much of the way it has behind it, in world units.</param>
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

    /// <summary>Takes the piece off the grid for its way to another cell.</summary>
    public virtual void Isolate()
    {
        Grid.Unoccupy(this);
        Fsm.SwitchTo(State.Isolated);
        Dispatch(isolatedMsg);
    }

    /// <summary>Shows that the grid has exchanged the piece with its neighbour.</summary>
    public void Swap(bool isUpper)
    {
        if (!IsActive()) return;
        Animator.PlaySwap(Coordinates.CellToWorld(Cell), isUpper);
        Fsm.SwitchTo(State.Swap);
    }

    /// <summary>There and back again.</summary>
    public void SwapFail(PointI to, bool isUpper)
    {
        if (!IsActive()) return;
        Animator.PlaySwapFail(Coordinates.CellToWorld(to - Cell), Coordinates.CellToWorld(Cell), isUpper);
        Fsm.SwitchTo(State.SwapFail);
    }

    /// <summary>Bumps against a cell that it can't enter.</summary>
    public void MoveFail(PointI to)
    {
        if (!IsActive() || !IsSwapable()) return;
        Animator.PlayMoveFail(Coordinates.CellToWorld(to - Cell));
        SoundModule.PlaySound(moveFailedSound);
        Fsm.SwitchTo(State.MoveFail);
    }

    /// <summary>Shows where a shuffle has put the piece.</summary>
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

    /// <summary>It has come to rest where a swap brought it.</summary>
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
