namespace Quorin;

public interface IEntityBase
{
    void Cleanup();
}

public interface IEntityUpdate : IEntityBase
{
    void Update();
}

/// <summary>
/// A plain object with an explicit life: set up, alive, cleaned up, perhaps set up again. While it is alive its handlers are
/// registered and <see cref="EntitySystem"/> finds it; injected members hold from the begin of its set-up to the end of its clean-up.
/// </summary>
/// <remarks>
/// Derive from <see cref="ResettableEntity"/>, <see cref="PoolableEntity"/> or <see cref="DisposableEntity"/>. A class whose
/// set-up fits none of them derives from here and puts its own work between <see cref="BeginSetup"/> and <see cref="EndSetup()"/>
/// or <see cref="RevokeSetup"/>.
/// </remarks>
public abstract class EntityBase : IEntityUpdate, ILiving
{
    const float SECONDS_BETWEEN_REPORTS = 1;

    static int s_id;

    float nextReportTime;

    public enum EntityState { NotInitialized, Initializing, Initialized, CleaningUp }

    /// <summary>Where an entity stands towards <see cref="EntityPool"/>.</summary>
    public enum EntityPoolState { NotUsed, InPool, OutOfPool }

    public EntityState InternalState { get; private set; }
    public EntityPoolState PoolState { get; set; }
    public int LifeNumber { get; private set; }

    /// <summary>Stays the same through all lives.</summary>
    public int Id { get; } = ++s_id;

    public bool IsNotInitialized => InternalState == EntityState.NotInitialized;
    public bool IsInitializing => InternalState == EntityState.Initializing;
    public bool IsInitialized => InternalState == EntityState.Initialized;
    public bool IsCleaningUp => InternalState == EntityState.CleaningUp;
    public bool IsFromPool => PoolState != EntityPoolState.NotUsed;

    /// <summary>The work of a frame; called by <see cref="EntitySystem.Update{T}"/> or a domain, never by itself.</summary>
    public virtual void Update() { }

    /// <summary>Ends this life; an entity out of the pool goes back there. Does nothing when it is over already.</summary>
    public void Cleanup()
    {
        if (PoolState == EntityPoolState.InPool)
        {
            PrintPoolError("Cleanup");
            return;
        }
        DoCleanup();
        if (PoolState == EntityPoolState.OutOfPool) EntityPool.PoolableDespawn(this);
    }

    /// <summary>Also called after a set-up that was refused or failed half-way.</summary>
    protected abstract void OnCleanup();

    protected void BeginSetup() => BeginFromPool("BeginSetup");

    protected bool EndSetup()
    {
        EntitySystem.Register(this);
        InternalState = EntityState.Initialized;
        return true;
    }

    /// <summary>The message reaches the entity's own handlers too.</summary>
    protected bool EndSetup(MessageBase message)
    {
        EndSetup();
        GameSystem.Dispatch(message);
        return true;
    }

    protected bool RevokeSetup()
    {
        EndLife(isRegistered: false);
        return false;
    }

    protected void BeginInitialize() => Begin("BeginInitialize");
    protected bool EndInitialize() => EndSetup();
    protected bool RevokeInitialize() => RevokeSetup();

    /// <summary>Ends this life without going back to the pool.</summary>
    protected void DoCleanup()
    {
        if (IsNotInitialized) return;
        if (!IsInitialized) ThrowException("CleanUp");
        InternalState = EntityState.CleaningUp;
        EndLife(isRegistered: true);
    }

    protected void ThrowException(string operation) =>
        throw new InvalidOperationException($"{GetType().FullName}: {operation}() invoked while {InternalState}");

    protected void ThrowPoolException(string operation) =>
        throw new InvalidOperationException($"{GetType().FullName}.{operation}() invoked while the object is in pool");

    protected bool PrintPoolError(string operation)
    {
        EngineConsole.Error($"{GetType().FullName}.{operation}(): invoked while the object is in pool.");
        return false;
    }

    /// <summary>For entities that are set up once in each life.</summary>
    private protected void Begin(string operation)
    {
        if (!IsNotInitialized) ThrowException(operation);
        InternalState = EntityState.Initializing;
        try
        {
            GameSystem.Inject(this);
        }
        catch
        {
            GameSystem.Uninject(this);
            InternalState = EntityState.NotInitialized;
            throw;
        }
    }

    /// <summary>For entities whose set-up may end an earlier life.</summary>
    private protected void BeginAnew(string operation)
    {
        if (IsInitialized) Cleanup();
        Begin(operation);
    }

    /// <summary>For entities that stay out of the pool while they are set up again.</summary>
    private protected void BeginFromPool(string operation)
    {
        if (PoolState == EntityPoolState.InPool) ThrowPoolException(operation);
        if (IsInitialized) DoCleanup();
        Begin(operation);
    }

    /// <summary>Asks the class's own hook. Whether that says no or throws: nothing of the set-up stays.</summary>
    private protected bool CompleteSetup<T>(T target, Func<T, bool> hook)
    {
        try
        {
            return hook(target) && EndSetup();
        }
        finally
        {
            if (IsInitializing) RevokeSetup();
        }
    }

    /// <summary>An entity that fails in every frame says so once a second.</summary>
    internal void Report(Exception e)
    {
        if (Time.SinceStartup < nextReportTime) return;
        nextReportTime = Time.SinceStartup + SECONDS_BETWEEN_REPORTS;
        EngineConsole.Exception(e);
    }

    /// <summary>Runs to its end whatever fails: a dead entity that stayed listed would be injected into others.</summary>
    void EndLife(bool isRegistered)
    {
        Guard.Run(this, static entity => entity.OnCleanup());
        LifeNumber++;
        if (isRegistered) Guard.Run(this, EntitySystem.Unregister);
        Guard.Run(this, GameSystem.Uninject);
        InternalState = EntityState.NotInitialized;
    }
}
