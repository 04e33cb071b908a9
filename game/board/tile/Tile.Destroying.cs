namespace Varnok;

/// <summary>How a piece leaves the board: destroyed, which counts and which its neighbours feel, or exiled, which nobody feels.</summary>
public abstract partial class Tile
{
    const float SECONDS_BETWEEN_HITS = 0.2f;
    const string HIT_FX = "FX/Template/Fx_puzzle_hit_01", CHIPS_FX = "FX/Template/Fx_puzzle_chips_01";

    protected bool DestroyingCompeletely;
    protected float FadeDelay;
    TimeTracker invincibleTracker;

    public enum DestroyAnimation { None, Manual, Fade, Focus, Bounce, Bomb, Breakout, Crack, FlyAway }

    /// <summary>Of what flies off the piece when it goes.</summary>
    protected virtual Color SparkColor => Color.White;

    /// <summary>The piece goes as soon as it is set free, while its overlay and whoever broke that still hold the cell.</summary>
    protected virtual bool EndsWithItsOverlay => false;

    /// <summary>Who ordered the present destruction.</summary>
    public EntityBase? OrderEntity { get; protected set; }

    /// <summary>What the messages of the end report.</summary>
    public PointI DestroyOrExileCell { get; protected set; }
    public DestroyType DestroyType { get; private set; }

    /// <summary>Plays in place of what is asked for.</summary>
    public DestroyAnimation FixedDestoryAnimation { get; protected set; }

    /// <summary>Debris for each level. A piece with any breaks at once, without an animation.</summary>
    public List<string> FragmentName { get; } = [];

    public bool Destroy(EntityBase orderEntity, DestroyType dType, DestroyAnimation anim) => Destroy(orderEntity, dType, anim, Cell, Cell);

    /// <param name="target">Which cell of a larger piece is hit.</param>
    /// <param name="to">Where an animation that goes somewhere ends.</param>
    /// <returns>False when the piece stays, or only lost a level.</returns>
    public bool Destroy(EntityBase orderEntity, DestroyType dType, DestroyAnimation anim, PointI target, PointI to)
    {
        if (UseInvisibleTime() && !DestroyingCompeletely && !invincibleTracker.IsIntervalOver) return false;
        invincibleTracker.Reset(SECONDS_BETWEEN_HITS);
        return OnDestroy(orderEntity, dType, anim, target, to);
    }

    /// <summary>Whatever levels are left; an overlay takes what it holds along.</summary>
    public bool DestroyCompletely(EntityBase orderEntity, DestroyType dType, DestroyAnimation anim) =>
        DestroyCompletely(orderEntity, dType, anim, Cell, Cell);

    public virtual bool DestroyCompletely(EntityBase orderEntity, DestroyType dType, DestroyAnimation anim, PointI target, PointI to)
    {
        DestroyingCompeletely = true;
        return Destroy(orderEntity, dType, anim, target, to);
    }

    public bool Exile(EntityBase orderEntity, DestroyAnimation anim) => Exile(orderEntity, anim, Cell);

    /// <summary>Takes the piece off the board without destroying it.</summary>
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

    /// <summary>A hit beside the piece would destroy it.</summary>
    public bool IsDestroyableBySideTile(Tile tile, PointI dCell, DestroyType dType, EntityBase? e) =>
        GetDestroyableBySideTile(tile, dCell, dType, e) != Coordinates.INVALID_CELL;

    public void LaunchFragment(int index)
    {
        if (index >= 0 && index < FragmentName.Count && FragmentName[index].Length > 0) Fragment.Launch(FragmentName[index], Coordinates.CellToWorld(Cell));
    }

    /// <summary>One blow counts once, however many parts of it arrive.</summary>
    protected virtual bool UseInvisibleTime() => true;

    /// <summary>Decides what a hit does. Kinds with levels lose one and stay.</summary>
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

    /// <summary>The last moment on the grid; overlays let go of what they hold.</summary>
    protected virtual void OnDestroyedBegin() { }

    /// <summary>The piece may be back in its pool already.</summary>
    protected virtual void OnDestroyedEnd() { }

    protected virtual void DestroyedBySideTile(Tile dTile, PointI dCell, DestroyType destroyType, EntityBase destroyedBy)
    {
        if (isInvincible || !IsActive() || CurrentState == State.Destroying || Grid.IsLocked(Cell)) return;
        var cell = GetDestroyableBySideTile(dTile, dCell, destroyType, destroyedBy);
        if (cell != Coordinates.INVALID_CELL && !Grid.IsLocked(cell)) TakeSideHit(dTile, cell, destroyedBy);
    }

    /// <param name="cell">The piece's own cell beside the one that was destroyed.</param>
    protected virtual void TakeSideHit(Tile dTile, PointI cell, EntityBase destroyedBy) =>
        Destroy(this, DestroyType.Self, FixedDestoryAnimation, cell, cell);

    /// <summary>The cell in which a hit beside the piece hits it, or none.</summary>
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
                // A bomb brings its own flash.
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

    /// <summary>A plain piece is felt by its neighbours when it begins to go, a bomb when it is gone.</summary>
    void DispatchDestroyBegined()
    {
        Dispatch(Fill(destroyBeginedMsg));
        if (this is not BombTile) HitNeighbours();
    }

    void DispatchDestroyed()
    {
        // First: who hears the message puts the piece back into its pool.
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

    /// <summary>Who holds a cell for an action is the only one who may end what stands there.</summary>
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
