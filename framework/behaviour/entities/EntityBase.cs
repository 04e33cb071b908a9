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
/// A plain object with an explicit life: it is set up, lives, is cleaned up and may be set up again. While it lives, its handlers are
/// registered and <see cref="EntitySystem"/> finds it. Its injected members are there from the start of the set-up to the end of the
/// clean-up.
/// </summary>
/// <remarks>
/// Derive from <see cref="ResettableEntity"/>, <see cref="PoolableEntity"/> or <see cref="DisposableEntity"/>. A class whose set-up fits
/// none of them derives from here and puts its own work between <see cref="BeginSetup"/> and <see cref="EndSetup()"/> or
/// <see cref="RevokeSetup"/>.
/// </remarks>
public abstract class EntityBase : IEntityUpdate, ILiving
{
    static int s_id;

    FrameProblems problems;

    public enum EntityState { NotInitialized, Initializing, Initialized, CleaningUp }

    /// <summary>Whether an entity belongs to <see cref="EntityPool"/>, and if so, whether it is in there now.</summary>
    public enum EntityPoolState { NotUsed, InPool, OutOfPool }

    public EntityState InternalState { get; private set; }
    public EntityPoolState PoolState { get; set; }
    public int LifeNumber { get; private set; }

    /// <summary>A number that identifies the object through all its lives.</summary>
    public int Id { get; } = ++s_id;

    public bool IsNotInitialized => InternalState == EntityState.NotInitialized;
    public bool IsInitializing => InternalState == EntityState.Initializing;
    public bool IsInitialized => InternalState == EntityState.Initialized;
    public bool IsCleaningUp => InternalState == EntityState.CleaningUp;
    public bool IsFromPool => PoolState != EntityPoolState.NotUsed;

    /// <summary>Does the work of one frame. Nothing calls it by itself: use <see cref="EntitySystem.Update{T}"/> or a domain.</summary>
    public virtual void Update() { }

    /// <summary>Ends this life; an entity from the pool returns there. Does nothing when the entity is not alive.</summary>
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

    /// <summary>Releases what the set-up took. Also called when the set-up was refused or threw, so it may be only half done.</summary>
    protected abstract void OnCleanup();

    protected void BeginSetup() => BeginFromPool("BeginSetup");

    protected bool EndSetup()
    {
        EntitySystem.Register(this);
        InternalState = EntityState.Initialized;
        return true;
    }

    /// <summary>Ends the set-up and sends a message, which the entity's own handlers receive too.</summary>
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

    /// <summary>Ends this life without returning the entity to the pool.</summary>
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

    /// <summary>Begins a set-up; throws when the entity is still alive.</summary>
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

    /// <summary>Begins a set-up; an entity that is still alive is cleaned up first.</summary>
    private protected void BeginAnew(string operation)
    {
        if (IsInitialized) Cleanup();
        Begin(operation);
    }

    /// <summary>Begins a set-up; ends the last life first if needed, without returning the entity to the pool.</summary>
    private protected void BeginFromPool(string operation)
    {
        if (PoolState == EntityPoolState.InPool) ThrowPoolException(operation);
        if (IsInitialized) DoCleanup();
        Begin(operation);
    }

    /// <summary>Runs the class's own set-up. If that refuses or throws, the entity is cleaned up again.</summary>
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

    internal void Report(Exception e) => problems.Report(e);

    /// <summary>Ends this life even if a step throws: a dead entity that stayed listed would be injected into others.</summary>
    void EndLife(bool isRegistered)
    {
        Guard.Run(this, static entity => entity.OnCleanup());
        LifeNumber++;
        if (isRegistered) Guard.Run(this, EntitySystem.Unregister);
        Guard.Run(this, GameSystem.Uninject);
        InternalState = EntityState.NotInitialized;
    }
}
