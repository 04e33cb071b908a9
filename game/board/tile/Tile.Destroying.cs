namespace Varnok;

// The part of a piece that removes it: destroyed, which counts for goals and hits neighbours, or exiled, which doesn't.
public abstract partial class Tile
{
    const float SECONDS_BETWEEN_HITS = 0.2f;
    const string HIT_FX = "FX/Template/Fx_puzzle_hit_01", CHIPS_FX = "FX/Template/Fx_puzzle_chips_01";

    protected bool DestroyingCompeletely;
    protected float FadeDelay;
    TimeTracker invincibleTracker;

    public enum DestroyAnimation { None, Manual, Fade, Focus, Bounce, Bomb, Breakout, Crack, FlyAway }

    /// <summary>The colour of the splinters that fly off when the piece is destroyed.</summary>
    protected virtual Color SparkColor => Color.White;

    /// <summary>True for a piece that is destroyed together with the overlay around it, even while others still hold its cell.</summary>
    protected virtual bool EndsWithItsOverlay => false;

    /// <summary>What ordered the destruction that is under way, such as a match or a bomb.</summary>
    public EntityBase? OrderEntity { get; protected set; }

    /// <summary>The cell that the messages about the destruction or exile report.</summary>
    public PointI DestroyOrExileCell { get; protected set; }
    public DestroyType DestroyType { get; private set; }

    /// <summary>Replaces the animation that a destruction asks for; <see cref="DestroyAnimation.None"/> keeps the one asked for.</summary>
    public DestroyAnimation FixedDestoryAnimation { get; protected set; }

    /// <summary>The debris effect of each level. A piece that has any is destroyed at once, without an animation.</summary>
    public List<string> FragmentName { get; } = [];

    public bool Destroy(EntityBase orderEntity, DestroyType dType, DestroyAnimation anim) => Destroy(orderEntity, dType, anim, Cell, Cell);

    /// <param name="target">The cell that is hit, which matters for a piece that covers several.</param>
    /// <param name="to">The cell where the animation ends, if it moves the piece.</param>
    /// <returns>False when the piece stays on the board, also when it only lost a level.</returns>
    public bool Destroy(EntityBase orderEntity, DestroyType dType, DestroyAnimation anim, PointI target, PointI to)
    {
        if (UseInvisibleTime() && !DestroyingCompeletely && !invincibleTracker.IsIntervalOver) return false;
        invincibleTracker.Reset(SECONDS_BETWEEN_HITS);
        return OnDestroy(orderEntity, dType, anim, target, to);
    }

    /// <summary>Destroys the piece however many levels it has left; an overlay takes the piece inside it along.</summary>
    public bool DestroyCompletely(EntityBase orderEntity, DestroyType dType, DestroyAnimation anim) =>
        DestroyCompletely(orderEntity, dType, anim, Cell, Cell);

    public virtual bool DestroyCompletely(EntityBase orderEntity, DestroyType dType, DestroyAnimation anim, PointI target, PointI to)
    {
        DestroyingCompeletely = true;
        return Destroy(orderEntity, dType, anim, target, to);
    }

    public bool Exile(EntityBase orderEntity, DestroyAnimation anim) => Exile(orderEntity, anim, Cell);

    /// <summary>Takes the piece off the board without destroying it, so that nothing counts it and no neighbour is hit.</summary>
    public virtual bool Exile(EntityBase orderEntity, DestroyAnimation anim, PointI to)
    {
        if (IsRefused(orderEntity, Cell, nameof(Exile))) return false;
        DestroyOrExileCell = to;
        var offset = Coordinates.CellToWorld(to - Cell);
        if (anim == DestroyAnimation.Fade) Animator.PlayFadeOut(true, 0);
        else if (anim == DestroyAnimation.Focus) Animator.PlayFocusOut(offset, Vector3.Zero, false);
        else if (anim == DestroyAnimation.Bounce) Animator.PlayBounceOut(offset);
        else if (anim == DestroyAnimation.Bomb) Animator.PlayBombOut();
        else
        {
            Fsm.SwitchTo(State.Unplaced);
            DispatchExiled();
            return true;
        }
        Fsm.SwitchTo(State.Exiling);
        return true;
    }

    /// <summary>Whether destroying that tile beside this piece would destroy or damage this piece.</summary>
    public bool IsDestroyableBySideTile(Tile tile, PointI dCell, DestroyType dType, EntityBase? e) =>
        GetDestroyableBySideTile(tile, dCell, dType, e) != Coordinates.INVALID_CELL;

    public void LaunchFragment(int index)
    {
        if (index >= 0 && index < FragmentName.Count && FragmentName[index].Length > 0) Fragment.Launch(FragmentName[index], Coordinates.CellToWorld(Cell));
    }

    /// <summary>Whether a hit shortly after another is ignored, so that a single blow that arrives in several parts counts once.</summary>
    protected virtual bool UseInvisibleTime() => true;

    /// <summary>Decides what a hit does: kinds with levels lose one and stay, others go. Returns false when the piece stays.</summary>
    protected virtual bool OnDestroy(EntityBase orderEntity, DestroyType dType, DestroyAnimation anim, PointI target, PointI to)
    {
        if (isInvincible || !IsActive() || CurrentState == State.Destroying) return false;
        var cell = Size == PointI.One ? Cell : target;
        if (IsRefused(orderEntity, cell, nameof(Destroy))) return false;

        (OrderEntity, DestroyOrExileCell, DestroyType) = (orderEntity, cell, dType);
        if (FixedDestoryAnimation != DestroyAnimation.None) anim = FixedDestoryAnimation;
        if (anim is DestroyAnimation.None or DestroyAnimation.Manual || FragmentName.Count > 0 || IsCollectingTile() && anim != DestroyAnimation.Focus)
        {
            DestroyAtOnce();
            return true;
        }
        Play(anim, cell, to);
        Fsm.SwitchTo(State.Destroying);
        return true;
    }

    /// <summary>Called while the piece is still on the grid, just before it goes; overlays release the piece inside them here.</summary>
    protected virtual void OnDestroyedBegin() { }

    /// <summary>Called after everybody has been told of the destruction; the piece may be back in its pool already.</summary>
    protected virtual void OnDestroyedEnd() { }

    protected virtual void DestroyedBySideTile(Tile dTile, PointI dCell, DestroyType destroyType, EntityBase destroyedBy)
    {
        if (isInvincible || !IsActive() || CurrentState == State.Destroying || Grid.IsLocked(Cell)) return;
        var cell = GetDestroyableBySideTile(dTile, dCell, destroyType, destroyedBy);
        if (cell != Coordinates.INVALID_CELL && !Grid.IsLocked(cell)) TakeSideHit(dTile, cell, destroyedBy);
    }

    /// <param name="cell">The cell of this piece that lies beside the destroyed one.</param>
    protected virtual void TakeSideHit(Tile dTile, PointI cell, EntityBase destroyedBy) =>
        Destroy(this, DestroyType.Self, FixedDestoryAnimation, cell, cell);

    /// <summary>Finds the cell of this piece that a hit beside it touches; an invalid cell when the hit has no effect.</summary>
    protected virtual PointI GetDestroyableBySideTile(Tile tile, PointI dCell, DestroyType dType, EntityBase? e)
    {
        if (!IsHitBeside(tile, dType, e)) return Coordinates.INVALID_CELL;
        for (var y = Cell.y; y < Cell.y + Size.y; y++)
            for (var x = Cell.x; x < Cell.x + Size.x; x++)
                if (dCell.TaxiDistance(new(x, y)) == 1)
                    return new(x, y);
        return Coordinates.INVALID_CELL;
    }

    bool IsHitBeside(Tile tile, DestroyType dType, EntityBase? e) =>
        HasCondition(HitCondition.MatchOccuredNearTile) && Judge.IsColorTileDestroyedByMatch(tile, dType)
        || HasCondition(HitCondition.CubeHitNearColorTile) && Judge.IsColorTileDestoryedByCube(tile, e, dType)
        || HasCondition(HitCondition.BombHitNearColorTile) && (Judge.IsColorTileDestroyedByBomb(tile, dType) || Judge.IsRocketTile(tile));

    void DestroyAtOnce()
    {
        Fsm.SwitchTo(State.Unplaced);
        DispatchDestroyBegined();
        OnDestroyedBegin();
        LaunchFragment(0);
        PlayDestroySound();
        DispatchDestroyed();
        OnDestroyedEnd();
    }

    [FSM(State.Destroying)]
    void DestroyingBegin(BeginState evt)
    {
        DispatchDestroyBegined();
        PlayDestroySound();
    }

    [FSM(State.Destroying)]
    void DestroyingEnd(EndState evt)
    {
        OnDestroyedBegin();
        DispatchDestroyed();
        OnDestroyedEnd();
    }

    [FSM(State.Exiling)]
    void ExilingEnd(EndState evt) => DispatchExiled();

    void Play(DestroyAnimation anim, PointI cell, PointI to)
    {
        var offset = Coordinates.CellToWorld(to - cell);
        switch (anim)
        {
            case DestroyAnimation.Fade:
                Animator.PlayFadeOut(true, FadeDelay);
                // A bomb shows a flash of its own, so only matches and explosions add one here.
                if (DestroyType is DestroyType.Match or DestroyType.Bomb)
                    FXPlayer.PlayOneShot(DestroyType == DestroyType.Match ? HIT_FX : CHIPS_FX, Coordinates.CellToWorld(cell), 0.5f, "2DRoot")?.SetColor(SparkColor);
                break;
            case DestroyAnimation.Focus:
                Animator.PlayFocusOut(offset, Coordinates.CellToWorld(cell), DestroyType == DestroyType.Match && to == cell);
                break;
            case DestroyAnimation.Bounce:
                Animator.PlayBounceOut(offset);
                break;
            case DestroyAnimation.Bomb:
                Animator.PlayBombOut();
                break;
            case DestroyAnimation.Breakout:
                Animator.PlayBreakout();
                break;
            case DestroyAnimation.Crack:
                Animator.PlayCrack();
                break;
            case DestroyAnimation.FlyAway:
                View.SetSortingOrder(StageSortingOrder.HitByNewClear);
                Animator.PlayFlyAway(offset);
                break;
        }
    }

    void PlayDestroySound()
    {
        if (destroySound != null) SoundModule.PlaySound(destroySound);
    }

    /// <summary>Announces that the destruction begins. Plain pieces hit their neighbours now, bombs only when they are gone.</summary>
    void DispatchDestroyBegined()
    {
        Dispatch(Fill(destroyBeginedMsg));
        if (this is not BombTile) HitNeighbours();
    }

    void DispatchDestroyed()
    {
        // The neighbours are hit first, because a handler of the message puts this piece back into its pool.
        if (this is BombTile) HitNeighbours();
        Dispatch(Fill(destroyedMsg));
    }

    void HitNeighbours()
    {
        foreach (var side in Coordinates.Sides) Grid.GetTile(Cell + side)?.DestroyedBySideTile(this, Cell, DestroyType, OrderEntity!);
    }

    DestroyMessageBase Fill(DestroyMessageBase msg)
    {
        (msg.OrderEntity, msg.StillAlive, msg.DestroyCell) = (OrderEntity!, false, DestroyOrExileCell);
        (msg.DestroyType, msg.DestroyedCompeletely) = (DestroyType, DestroyingCompeletely);
        return msg;
    }

    void DispatchExiled()
    {
        exiledMsg.ExiledCell = DestroyOrExileCell;
        Dispatch(exiledMsg);
    }

    /// <summary>Refuses, with an error in the log, to remove a piece whose cell is held by somebody other than the caller.</summary>
    bool IsRefused(EntityBase? orderEntity, PointI cell, string method)
    {
        if (orderEntity == null)
        {
            EngineConsole.Error("orderEntity가 설정되지 않았습니다.");
            return true;
        }
        if (EndsWithItsOverlay || !Grid.IsLocked(cell, orderEntity)) return false;
        var lockedEntities = string.Join(", ", Grid.GetLockedEntities(cell));
        EngineConsole.Error($"다른 Entity에 의해 잠겨있는 타일에 대한 {method} 요청 pos={cell}, this={this}, e={orderEntity}, lockedEntities={lockedEntities}");
        return true;
    }
}
