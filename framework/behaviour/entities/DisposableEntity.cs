/*
 * Starts the life of entities that take up to four set-up arguments. Initialize first calls Begin,
 * which checks the state and injects members, then CompleteSetup, which runs the subclass's
 * OnInitialize and, if that returns true, registers the entity and marks it initialized. The
 * variants differ only in their arguments; the state they rely on is kept in EntityBase.
 */
namespace Quorin;

public interface IDisposableEntityBase : IEntityBase;

public interface IDisposableEntity : IDisposableEntityBase
{
    /// <summary>
    /// In the classes below, true means that the entity is now alive and false that it refused; an
    /// exception from OnInitialize passes through to the caller.
    /// </summary>
    bool Initialize();
}

public interface IDisposableEntity<T1> : IDisposableEntityBase
{
    bool Initialize(T1 arg1);
}

public interface IDisposableEntity<T1, T2> : IDisposableEntityBase
{
    bool Initialize(T1 arg1, T2 arg2);
}

public interface IDisposableEntity<T1, T2, T3> : IDisposableEntityBase
{
    bool Initialize(T1 arg1, T2 arg2, T3 arg3);
}

public interface IDisposableEntity<T1, T2, T3, T4> : IDisposableEntityBase
{
    bool Initialize(T1 arg1, T2 arg2, T3 arg3, T4 arg4);
}

/// <summary>An entity that must be cleaned up before it can be initialized again; initializing a live one throws.</summary>
public abstract class DisposableEntity : EntityBase, IDisposableEntity
{
    public bool Initialize()
    {
        // Must come first: OnInitialize may use injected members, and CompleteSetup revokes a
        // failed set-up only while the state is Initializing, which Begin sets.
        Begin("Initialize");
        return CompleteSetup(this, static entity => entity.OnInitialize());
    }

    /// <summary>Sets the entity up. Return false to refuse: then it is cleaned up again before anybody can find it.</summary>
    protected abstract bool OnInitialize();
}

/// <inheritdoc cref="DisposableEntity"/>
public abstract class DisposableEntity<T1> : EntityBase, IDisposableEntity<T1>
{
    public bool Initialize(T1 arg1)
    {
        Begin("Initialize");
        // A static lambda can't capture, so the entity and its argument travel in a tuple, which
        // spares a closure for each call.
        return CompleteSetup((Entity: this, arg1), static life => life.Entity.OnInitialize(life.arg1));
    }

    /// <summary>
    /// Runs with members injected, but before the entity is registered with EntitySystem.
    /// </summary>
    protected abstract bool OnInitialize(T1 arg1);
}

/// <inheritdoc cref="DisposableEntity"/>
public abstract class DisposableEntity<T1, T2> : EntityBase, IDisposableEntity<T1, T2>
{
    public bool Initialize(T1 arg1, T2 arg2)
    {
        Begin("Initialize");
        return CompleteSetup((Entity: this, arg1, arg2), static life => life.Entity.OnInitialize(life.arg1, life.arg2));
    }

    protected abstract bool OnInitialize(T1 arg1, T2 arg2);
}

/// <inheritdoc cref="DisposableEntity"/>
public abstract class DisposableEntity<T1, T2, T3> : EntityBase, IDisposableEntity<T1, T2, T3>
{
    public bool Initialize(T1 arg1, T2 arg2, T3 arg3)
    {
        Begin("Initialize");
        return CompleteSetup((Entity: this, arg1, arg2, arg3), static life => life.Entity.OnInitialize(life.arg1, life.arg2, life.arg3));
    }

    protected abstract bool OnInitialize(T1 arg1, T2 arg2, T3 arg3);
}

/// <inheritdoc cref="DisposableEntity"/>
public abstract class DisposableEntity<T1, T2, T3, T4> : EntityBase, IDisposableEntity<T1, T2, T3, T4>
{
    public bool Initialize(T1 arg1, T2 arg2, T3 arg3, T4 arg4)
    {
        Begin("Initialize");
        return CompleteSetup((Entity: this, arg1, arg2, arg3, arg4), static life => life.Entity.OnInitialize(life.arg1, life.arg2, life.arg3, life.arg4));
    }

    protected abstract bool OnInitialize(T1 arg1, T2 arg2, T3 arg3, T4 arg4);
}
