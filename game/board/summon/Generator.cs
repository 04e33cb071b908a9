namespace Varnok;

/// <summary>
/// Lets new pieces fall into the top cell of a column. When the cell is empty and free, the generator locks it, waits a moment, and
/// drops a piece into it from outside the board.
/// </summary>
public abstract class Generator : EntityBase
{
    readonly Spawned spawnedMsg = new();

    [Injection] protected Grid Grid = null!;
    [Injection] protected Gravity Gravity = null!;
    [Injection] protected Stage Stage = null!;
    [Injection] protected StageData StageData = null!;
    [Injection] protected DifficultyController DifficultyController = null!;

    // The piece that was made last. Its deploy order tells whether the object has been destroyed and reused since.
    Tile? lastTile;
    int lastDeployOrder;
    float lastDeployTime;

    // True when the last piece is just falling out of the cell, so that the next one follows without a gap.
    bool isContinuous;
    float spawnBeginTime;

    public enum State { Ready, Spawn }

    public class Setuped : MessageBase
    {
        public Generator Generator = null!;
    }

    public class Spawned : MessageBase
    {
        public Generator Generator = null!;
        public Tile Tile = null!;
    }

    public PointI Cell { get; private set; }
    public State CurrentState { get; private set; }

    /// <summary>Whether the generator's cell is empty and nobody else holds it.</summary>
    public virtual bool IsSpawnable() => Grid.IsEmpty(Cell) && !Grid.IsLocked(Cell, this);

    /// <summary>Whether the generator can make this kind of piece.</summary>
    public virtual bool IsSpawn(SpawnTile spawnTile) => false;

    public override void Update()
    {
        // Also notices a cell that was emptied without a message.
        if (CurrentState == State.Ready) TryToWake();
        if (CurrentState == State.Ready || !TimeEx.HasCome(GetSpawnTime())) return;
        Grid.Unlock(Cell, this);
        CurrentState = State.Ready;
        isContinuous = false;
        OnSpawn();
    }

    protected abstract void OnSpawn();

    protected void BeginSetup(PointI cell)
    {
        BeginSetup();
        Cell = cell;
        CurrentState = State.Ready;
        lastDeployTime = float.MinValue;
        isContinuous = false;
    }

    protected override void OnCleanup()
    {
        Grid.Unlock(Cell, this);
        lastTile = null;
    }

    protected void Deploy(SpawnTile spawnTile)
    {
        // Once the stage is finished, only plain coloured pieces come.
        var tile = SpawnTable.Create(Stage.IsFinished ? SpawnTile.Color : spawnTile, StageData, DifficultyController);
        var from = Cell - Gravity.GetGravityDir(Cell);
        if (!tile.Deploy(Cell, from, StageOptions.InitialVeloecity, 0, DropAnimation.Option.FadeIn))
        {
            tile.Cleanup();
            return;
        }
        (lastTile, lastDeployOrder, lastDeployTime) = (tile, tile.DeployOrder, Time.Now);
        (spawnedMsg.Generator, spawnedMsg.Tile) = (this, tile);
        spawnedMsg.Dispatch();
    }

    float GetSpawnTime() => isContinuous ? Math.Min(spawnBeginTime, lastDeployTime) + StageOptions.DropDelay : spawnBeginTime + StageOptions.DropDelay;

    /// <summary>Starts to make a piece when the cell is free. Locks the cell at once, or a piece would slide in from the side.</summary>
    void TryToWake()
    {
        if (CurrentState != State.Ready || !IsSpawnable()) return;
        CurrentState = State.Spawn;
        spawnBeginTime = Time.Now;
        Grid.Lock(Cell, this);
    }

    [Handler]
    void Handler(Grid.Unoccupied msg)
    {
        if (msg.Cell == Cell) TryToWake();
    }

    [Handler]
    void Handler(Grid.Unlocked msg)
    {
        if (msg.Cells.Contains(Cell)) TryToWake();
    }

    /// <summary>Notices that the last piece falls on. The cell is empty already when this message comes.</summary>
    [Handler]
    void Handler(Tile.BeginDrop msg)
    {
        if (msg.FromCell == Cell && msg.Tile == lastTile && msg.Tile.DeployOrder == lastDeployOrder) isContinuous = true;
    }
}

/// <summary>Makes pieces of random colours.</summary>
public class BasicGenerator : Generator, IResettableEntity<PointI>
{
    public bool Setup(PointI cell)
    {
        BeginSetup(cell);
        return EndSetup(new Setuped { Generator = this });
    }

    protected override void OnSpawn() => Deploy(SpawnTile.Color);
}
