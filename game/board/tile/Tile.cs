namespace Varnok;

/// <summary>
/// A piece of the board. It owns its life on the grid: entering, resting, being swapped, falling, being destroyed. Each step is a
/// state, and a message for all who follow the board. How it looks and moves is up to its view and its animator.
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

        /// <summary>Seen in its cell, but not on the grid: an overlay holds it.</summary>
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

    /// <summary>What destroys a piece. The first three concern the piece itself, the others what happens beside it.</summary>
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

    /// <summary>The usual sets of <see cref="HitCondition"/>. Each is hit by what hits the one before it, and more.</summary>
    public enum HitType
    {
        /// <summary>Nothing hits the piece.</summary>
        A = 0,

        /// <summary>Only direct hits count: a match, a cube or a bomb that takes in the piece itself. Colours, bombs, ice, pins.</summary>
        B = 7,

        /// <summary>Direct hits count, and a match beside the piece.</summary>
        C = 15,

        /// <summary>Direct hits count, a match beside the piece, and a cube that takes a colour beside it. Boxes.</summary>
        D = 31,

        /// <summary>Every hit counts, even a bomb that takes a colour beside the piece. Cotton.</summary>
        E = 63,
    }

    /// <summary>How a piece can leave its cell.</summary>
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

    /// <summary>The top left one of a larger piece.</summary>
    public PointI Cell { get; protected set; } = Coordinates.INVALID_CELL;

    /// <summary>Cells that it covers.</summary>
    public PointI Size { get; protected set; } = PointI.One;

    /// <summary>Rises with each piece that enters the board.</summary>
    public int DeployOrder { get; private set; }
    public HitCondition HitCase { get; private set; }
    public State CurrentState => Fsm.CurrentState;
    public Vector3 ViewPositionRaw => View.PositionRaw;

    public virtual bool IsSwapable() => IsInitialized && isSwapable;
    public virtual bool IsDroppable() => IsInitialized && isDroppable;
    public virtual bool IsKindOfIdleState() => CurrentState is State.Idle or State.DropEnd or State.Recommending;

    /// <summary>Nothing more will come from it by itself: the board may rest.</summary>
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

    /// <summary>From the top left cell to the middle of the piece, in cells.</summary>
    public Vector2 GetViewAdjustVector() => new((Size.x - 1) / 2f, (Size.y - 1) / 2f);

    /// <summary>Forms lines with that piece.</summary>
    public virtual bool IsMatchable(Tile tile) => false;

    /// <summary>Goes with that piece when one kind is cleared or counted.</summary>
    public virtual bool IsSameKindOfTarget(Tile tile) => false;

    /// <summary>An objective will take it to the panel, so its destruction shows nothing.</summary>
    public virtual bool IsCollectingTile() => false;

    /// <summary>Soft enough to swallow what flies through the row.</summary>
    public virtual bool IsStoppingFlights => false;

    public override void Update() => Fsm.Update();

    /// <summary>Only the grid calls it.</summary>
    public void UpdateCellFromGrid() => Cell = Grid.GetCell(this, Cell);

    public void PlayTap()
    {
        if (tapSound != null) SoundModule.PlaySound(tapSound);
        if (isTapTremble) Animator.PlayTapTremble(false);
        OnPlayTap();
    }

    public void PlayWave(PointI dir) => Animator.PlayWave(dir);

    /// <summary>Every kind's own set-up begins with it.</summary>
    protected virtual void OnSetup()
    {
        isTapTremble = isInvincible = DestroyingCompeletely = false;
        isDroppable = isSwapable = isPullable = true;
        FragmentName.Clear();
        invincibleTracker = TimeTracker.Create(0, ClockType.EngineFrameTime);
    }

    /// <summary>Ends a kind's own set-up: the piece is alive, and stands nowhere yet.</summary>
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
