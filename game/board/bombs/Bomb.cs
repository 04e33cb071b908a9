using System.Collections;

namespace Varnok;

/// <summary>
/// An explosion, started by a bomb on the board, a tool or another explosion. It locks the cells that it is going to hit, sets off the
/// bombs among them, and ends when all pieces that it destroys are gone. Its objects are pooled.
/// </summary>
public abstract partial class Bomb : EntityBase, IBombSpawnable
{
    readonly List<PointI> lockCells = [];

    [Injection] protected StageData StageData = null!;
    [Injection] protected Grid Grid = null!;
    [Injection] protected Stage Stage = null!;

    // If this routine fails, it counts as ended, so that a fault can't keep the explosion and the board busy for ever.
    Chore? executing;
    string? boomSound;
    PointI cell = Coordinates.INVALID_CELL;

    public enum State { Execute, Completed }

    public IBombSpawnable Spawner { get; private set; } = null!;
    public State CurrentState { get; private set; }
    public bool IsCompleted => CurrentState == State.Completed;

    /// <summary>The deploy order of the newest piece when the explosion began; bombs that came later are spared.</summary>
    public int DeployOrderAtStart { get; protected set; }

    /// <summary>Whether the explosion clears one colour. Boxes take hits from such explosions beside them, but from no others.</summary>
    public virtual bool IsColorCube => false;

    /// <summary>Whether the explosion locks its cells so long that pieces beside them needn't wait for what could come through.</summary>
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

    /// <summary>Whether the explosion ends after the current step.</summary>
    protected bool IsStopped { get; private set; }

    /// <summary>The pieces that are being destroyed and for whose end the explosion waits.</summary>
    protected List<Tile> WaitTiles { get; } = [];

    /// <summary>Bombs that were set off already and that this explosion itself has to destroy.</summary>
    protected List<Tile> DestroyableUsedBomb { get; } = [];

    /// <summary>Starts the explosion of a bomb type; returns null for <see cref="BombType.None"/>.</summary>
    public static Bomb? Spawn(IBombSpawnable spawner, BombType bombType, PointI cell) => BombTable.Spawn(spawner, bombType, cell);

    public static void Despawn(Bomb bomb) => bomb.Cleanup();

    /// <summary>Tells everybody that the explosion has started; called only by <see cref="Bomb{T}"/>.</summary>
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
        // The errands may have ended the whole stage, and this explosion with it.
        if (!IsInitialized) return;
        if (executing == null) (executing = Chore.Create(OnExecuting())).CustomExecute();
        else executing.CustomUpdate();
        if (!IsInitialized) return;
        if (IsStopped) executing.Cancel();
        if (executing.HasFailed) DestroySpentBombs();
        if (!IsStopped && (executing.IsExecuting || WaitTiles.Count > 0)) return;
        CurrentState = State.Completed;
        Dispatch(completeMsg);
    }

    /// <summary>Finishes the set-up of a kind, which has filled its own fields before.</summary>
    protected bool EndSetup(PointI cell, string? sound)
    {
        Cell = cell;
        boomSound = sound;
        CurrentState = State.Execute;
        DeployOrderAtStart = Stage.DeployedTileCount;
        OnBeforeExecute();
        return EndSetup();
    }

    /// <summary>Called at the end of the set-up: a kind locks its cells here and names the bombs that it has to destroy itself.</summary>
    protected abstract void OnBeforeExecute();

    protected abstract IEnumerator OnExecuting();

    /// <summary>Ends the explosion after the current step, even when it still waits for something.</summary>
    protected void Stop() => IsStopped = true;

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
        IsStopped = false;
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

    /// <summary>Whether the explosion spreads dye over the board.</summary>
    protected bool IsStained()
    {
        (isStainedQuery.Bomb, isStainedQuery.IsStained) = (this, false);
        return isStainedQuery.Query() && isStainedQuery.IsStained;
    }

    protected void TriggerTimerBomb(BombTile bombTile, float time) => bombTile.TriggerTimerBomb(time, IsStained());

    void StopWaiting(Tile tile)
    {
        // The piece is listed twice when it was hit twice.
        while (WaitTiles.Remove(tile)) { }
    }

    [Handler] protected virtual void Handler(Tile.Destroyed msg) => StopWaiting(msg.Tile);
    [Handler] void Handler(Tile.Exiled msg) => StopWaiting(msg.Tile);
}
