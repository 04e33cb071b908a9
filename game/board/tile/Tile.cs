namespace Varnok;

/// <summary>
/// A piece on the board. It controls its life on the grid: entering, resting, being swapped, falling, being destroyed. Each step is a
/// state and sends a message. Its view and its animator show it.
/// </summary>
public abstract partial class Tile : EntityBase
{
    protected const string moveFailedSound = "MoveLock";

    protected readonly FSM<State> Fsm = new();

    [Injection] protected Stage Stage = null!;
    [Injection] protected Grid Grid = null!;
    [Injection] protected Gravity Gravity = null!;

    protected bool isDroppable, isSwapable, isInvincible, isPullable;
    bool isTapTremble;
    string? tapSound, destroySound;

    public enum State
    {
        Unplaced,

        /// <summary>The piece is shown in its cell but isn't on the grid, because an overlay holds it.</summary>
        Placed,
        Isolated,
        Idle,
        Swap,
        SwapFail,
        MoveFail,
        DropWait,
        Drop,
        DropEnd,
        Destroying,
        Relocating,
        FadeOut,
        Recommending,
        Exiling,
    }

    /// <summary>The events that destroy or damage a piece. The first three hit the piece itself, the others happen beside it.</summary>
    [Flags]
    public enum HitCondition
    {
        MatchWithIncludedTile = 1,
        CubeHitIncludedTile = 2,
        HitByBomb = 4,
        HitConditionA = 7,
        MatchOccuredNearTile = 8,
        CubeHitNearColorTile = 16,
        BombHitNearColorTile = 32,
    }

    /// <summary>The usual sets of <see cref="HitCondition"/>, each of which includes the one before it.</summary>
    public enum HitType
    {
        /// <summary>Nothing hits the piece.</summary>
        A = 0,

        /// <summary>Only direct hits count: a match, cube or bomb that includes the piece. Used by colours, bombs, ice and pins.</summary>
        B = 7,

        /// <summary>Direct hits count, and matches beside the piece.</summary>
        C = 15,

        /// <summary>Direct hits count, matches beside the piece, and cubes that clear a colour beside it. Used by boxes.</summary>
        D = 31,

        /// <summary>Every hit counts, even a bomb that destroys a coloured piece beside this one. Used by cotton.</summary>
        E = 63,
    }

    /// <summary>The ways in which a piece can leave its cell.</summary>
    public enum MoveType
    {
        /// <summary>The piece stays where it is.</summary>
        A,

        /// <summary>The piece falls, but cannot be swapped.</summary>
        B,

        /// <summary>The piece falls and can be swapped.</summary>
        C,
    }

    public abstract TileView View { get; protected set; }
    public TileAnimator Animator { get; protected set; } = null!;

    /// <summary>The cell of the piece on the grid; for a piece that covers several cells, the top left one.</summary>
    public PointI Cell { get; protected set; } = Coordinates.INVALID_CELL;

    /// <summary>The width and height of the piece, in cells.</summary>
    public PointI Size { get; protected set; } = PointI.One;

    /// <summary>Rises with each piece that enters the board, so that a reused piece can be told from its former self.</summary>
    public int DeployOrder { get; private set; }
    public HitCondition HitCase { get; private set; }
    public State CurrentState => Fsm.CurrentState;
    public Vector3 ViewPositionRaw => View.PositionRaw;

    public virtual bool IsSwapable() => IsInitialized && isSwapable;
    public virtual bool IsDroppable() => IsInitialized && isDroppable;
    public virtual bool IsKindOfIdleState() => CurrentState is State.Idle or State.DropEnd or State.Recommending;

    /// <summary>Whether the piece will do nothing more by itself, so that the board may count as resting.</summary>
    public virtual bool IsAtRest() => !IsDeployed() || IsKindOfIdleState();
    public bool IsDeployed() => IsInitialized && CurrentState is not (State.Unplaced or State.Placed or State.Isolated);
    public bool IsPlaced() => IsInitialized && CurrentState == State.Placed;
    public bool IsActive() => IsDeployed() && Grid.IsActive(Cell);
    public bool IsInvincibleTile() => isInvincible;
    public bool IsPullableTile() => isPullable;
    public PointI GetSize() => Size;
    public bool HasCondition(HitCondition c) => (HitCase & c) == c;
    public bool IsIncluedeCell(PointI cell) => RectI.FromPosSize(Cell, Size).IsContained(cell);

    /// <summary>The cells that the piece covers, column by column.</summary>
    public List<PointI> GetAllPositions() => [.. from x in Enumerable.Range(0, Size.x) from y in Enumerable.Range(0, Size.y) select Cell + new PointI(x, y)];

    /// <summary>The offset from the top left cell to the middle of the piece, in cells.</summary>
    public Vector2 GetViewAdjustVector() => new((Size.x - 1) / 2f, (Size.y - 1) / 2f);

    /// <summary>Whether this piece forms matching lines with the other.</summary>
    public virtual bool IsMatchable(Tile tile) => false;

    /// <summary>Whether both pieces are of one kind when that kind is cleared or counted.</summary>
    public virtual bool IsSameKindOfTarget(Tile tile) => false;

    /// <summary>Whether a goal collects the piece, so that it flies to the goal panel instead of being seen to break.</summary>
    public virtual bool IsCollectingTile() => false;

    /// <summary>Whether the piece stops a line bomb that flies through its row or column.</summary>
    public virtual bool IsStoppingFlights => false;

    public override void Update() => Fsm.Update();

    /// <summary>Reads the piece's cell from the grid; only the grid calls it.</summary>
    public void UpdateCellFromGrid() => Cell = Grid.GetCell(this, Cell);

    public void PlayTap()
    {
        if (tapSound != null) SoundModule.PlaySound(tapSound);
        if (isTapTremble) Animator.PlayTapTremble(false);
        OnPlayTap();
    }

    public void PlayWave(PointI dir) => Animator.PlayWave(dir);

    /// <summary>Resets the piece to the values that all kinds start from; each kind calls it first in its own set-up.</summary>
    protected virtual void OnSetup()
    {
        isTapTremble = isInvincible = DestroyingCompeletely = false;
        isDroppable = isSwapable = isPullable = true;
        FragmentName.Clear();
        invincibleTracker = TimeTracker.Create(0, ClockType.EngineFrameTime);
    }

    /// <summary>Finishes the set-up of a kind. The piece then exists, but isn't on the board yet.</summary>
    protected bool EndSetupUnplaced()
    {
        Cell = Coordinates.INVALID_CELL;
        Animator = EntityPool<TileAnimator>.SpawnSetup<Tile>(this)!;
        Fsm.Setup(this, State.Unplaced);
        return EndSetup();
    }

    protected override void OnCleanup()
    {
        Grid.Unlock(destCell, this);
        tapSound = destroySound = null;
        FadeDelay = 0;
        FixedDestoryAnimation = DestroyAnimation.None;
        OrderEntity = null;
        Fsm.Cleanup();
        Animator.Cleanup();
    }

    protected void SetHitCase(HitType type) => HitCase = (HitCondition)type;

    protected void SetMoveType(MoveType type)
    {
        if (type is < MoveType.A or > MoveType.C) return;
        isDroppable = type >= MoveType.B;
        isSwapable = type == MoveType.C;
    }

    protected void SetTapTremble(bool value) => isTapTremble = value;
    protected void SetTapSound(string name) => tapSound = name;
    protected void SetDestroySound(string name) => destroySound = name;

    protected virtual void OnPlayTap() { }
}
