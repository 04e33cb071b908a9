using System.Collections;

namespace Varnok;

/// <summary>
/// An explosion: short-lived, pooled, started by a bomb tile, a booster or another explosion. It holds the cells that it is going
/// to hit, sets off the bombs among them, and is over when all that it destroyed is gone.
/// </summary>
public abstract partial class Bomb : EntityBase, IBombSpawnable
{
    readonly List<PointI> lockCells = [];

    [Injection] protected StageData StageData = null!;
    [Injection] protected Grid Grid = null!;
    [Injection] protected Stage Stage = null!;

    // A routine that fails must not keep the bomb, and with it the board, for ever: then it just has ended.
    Chore? executing;
    string? boomSound;
    PointI cell = Coordinates.INVALID_CELL;
    bool isStopped;

    public enum State { Execute, Completed }

    public IBombSpawnable Spawner { get; private set; } = null!;
    public State CurrentState { get; private set; }
    public bool IsCompleted => CurrentState == State.Completed;

    /// <summary>Bomb tiles that came onto the board later are passed over.</summary>
    public int DeployOrderAtStart { get; protected set; }

    /// <summary>Clears one colour; some blockers only feel that.</summary>
    public virtual bool IsColorCube => false;

    /// <summary>Keeps its cells so long that pieces beside them need not wait for what comes through.</summary>
    public virtual bool HoldsBackSupply => false;

    public PointI Cell
    {
        get => cell;
        protected set
        {
            if (cell == value) return;
            cell = locatedMsg.Cell = value;
            Dispatch(locatedMsg);
        }
    }

    /// <summary>Tiles whose end it awaits.</summary>
    protected List<Tile> WaitTiles { get; } = [];

    /// <summary>Bombs that were set off already and are its own to destroy.</summary>
    protected List<Tile> DestroyableUsedBomb { get; } = [];

    /// <summary>Starts what a bomb tile of that type does; none for no type.</summary>
    public static Bomb? Spawn(IBombSpawnable spawner, BombType bombType, PointI cell) => BombTable.Spawn(spawner, bombType, cell);

    public static void Despawn(Bomb bomb) => bomb.Cleanup();

    /// <summary>Only <see cref="Bomb{T}"/> calls it.</summary>
    internal void Announce(IBombSpawnable spawner)
    {
        Spawner = spawnedMsg.Spawner = spawner;
        Dispatch(spawnedMsg);
    }

    public override void Update()
    {
        if (IsCompleted)
        {
            EngineConsole.Warning("Exist completed bomb...!! " + GetType().Name);
            return;
        }
        UpdateErrands();
        // What a step sets off may end the whole play.
        if (!IsInitialized) return;
        if (executing == null) (executing = Chore.Create(OnExecuting())).CustomExecute();
        else executing.CustomUpdate();
        if (!IsInitialized) return;
        if (isStopped) executing.Cancel();
        if (!isStopped && (executing.IsExecuting || WaitTiles.Count > 0)) return;
        CurrentState = State.Completed;
        Dispatch(completeMsg);
    }

    /// <summary>The last step of every kind's set-up, after its fields are filled.</summary>
    protected bool EndSetup(PointI cell, string? sound)
    {
        Cell = cell;
        boomSound = sound;
        CurrentState = State.Execute;
        DeployOrderAtStart = Stage.DeployedTileCount;
        OnBeforeExecute();
        return EndSetup();
    }

    /// <summary>Here a kind locks its cells and names the bomb tiles that are its own.</summary>
    protected abstract void OnBeforeExecute();

    protected abstract IEnumerator OnExecuting();

    /// <summary>Ends the bomb after the present step, whatever it still awaits.</summary>
    protected void Stop() => isStopped = true;

    protected override void OnCleanup()
    {
        executing.CancelIfNotOnStack();
        executing = null;
        CancelErrands();
        ReleaseEffects();
        Grid.Unlock(lockCells, this);
        WaitTiles.Clear();
        lockCells.Clear();
        DestroyableUsedBomb.Clear();
        cell = Coordinates.INVALID_CELL;
        boomSound = null;
        isStopped = false;
    }

    protected void PlayBoomSound(float volume, float delay)
    {
        if (boomSound != null) SoundModule.PlaySound(boomSound, volume, delay);
    }

    protected static void TriggerBoomHaptic(float delay) => HapticModule.TriggerHaptic(HapticType.ExplodeBomb, delay);

    protected void NotifyBursted()
    {
        burstedMsg.Cell = Cell;
        Dispatch(burstedMsg);
    }

    /// <summary>It carries dye over the board.</summary>
    protected bool IsStained()
    {
        (isStainedQuery.Bomb, isStainedQuery.IsStained) = (this, false);
        return isStainedQuery.Query() && isStainedQuery.IsStained;
    }

    protected void TriggerTimerBomb(BombTile bombTile, float time) => bombTile.TriggerTimerBomb(time, IsStained());

    void StopWaiting(Tile tile)
    {
        // It may have been hit twice.
        while (WaitTiles.Remove(tile)) { }
    }

    [Handler] protected virtual void Handler(Tile.Destroyed msg) => StopWaiting(msg.Tile);
    [Handler] void Handler(Tile.Exiled msg) => StopWaiting(msg.Tile);
}
