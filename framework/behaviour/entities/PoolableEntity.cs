/*
 * Gives entities a set-up that can run once per life, with zero to four typed arguments.
 * EntityPool tests an entity for the interface that matches the argument types of the call, then
 * invokes its Setup(). That runs BeginFromPool() first, then passes the subclass's OnSetup() to
 * CompleteSetup() and returns the result. No argument is kept in a field here, so a subclass must
 * store in OnSetup() what it needs later.
 */
namespace Quorin;

public interface IPoolableEntityBase : IEntityBase;

public interface IPoolableEntity : IPoolableEntityBase
{
    /// <summary>
    /// On false, EntityPool's SpawnSetup() puts the entity into the pool and returns null.
    /// </summary>
    bool Setup();
}

/// <summary>
/// T1 is invariant: SpawnSetup("a") infers string and doesn't match an
/// IPoolableEntity&lt;object&gt;, but SpawnSetup&lt;object&gt;("a") does.
/// </summary>
public interface IPoolableEntity<T1> : IPoolableEntityBase
{
    bool Setup(T1 arg1);
}

public interface IPoolableEntity<T1, T2> : IPoolableEntityBase
{
    bool Setup(T1 arg1, T2 arg2);
}

public interface IPoolableEntity<T1, T2, T3> : IPoolableEntityBase
{
    bool Setup(T1 arg1, T2 arg2, T3 arg3);
}

public interface IPoolableEntity<T1, T2, T3, T4> : IPoolableEntityBase
{
    bool Setup(T1 arg1, T2 arg2, T3 arg3, T4 arg4);
}

/// <summary>An entity that goes to a pool when cleaned up. Get one by <see cref="EntityPool{TEntity}.SpawnSetup()"/>.</summary>
public abstract class PoolableEntity : EntityBase, IPoolableEntity
{
    public bool Setup()
    {
        BeginFromPool("Setup");
        return CompleteSetup(this, static entity => entity.OnSetup());
    }

    /// <summary>Sets the entity up. Return false to refuse: then it is cleaned up again before anybody can find it.</summary>
    protected abstract bool OnSetup();
}

/// <inheritdoc cref="PoolableEntity"/>
public abstract class PoolableEntity<T1> : EntityBase, IPoolableEntity<T1>
{
    public bool Setup(T1 arg1)
    {
        BeginFromPool("Setup");
        // A static lambda can't capture, so entity and argument travel in a tuple, which saves a
        // closure per set-up.
        return CompleteSetup((Entity: this, arg1), static life => life.Entity.OnSetup(life.arg1));
    }

    protected abstract bool OnSetup(T1 arg1);
}

/// <inheritdoc cref="PoolableEntity"/>
public abstract class PoolableEntity<T1, T2> : EntityBase, IPoolableEntity<T1, T2>
{
    public bool Setup(T1 arg1, T2 arg2)
    {
        BeginFromPool("Setup");
        return CompleteSetup((Entity: this, arg1, arg2), static life => life.Entity.OnSetup(life.arg1, life.arg2));
    }

    protected abstract bool OnSetup(T1 arg1, T2 arg2);
}

/// <inheritdoc cref="PoolableEntity"/>
public abstract class PoolableEntity<T1, T2, T3> : EntityBase, IPoolableEntity<T1, T2, T3>
{
    public bool Setup(T1 arg1, T2 arg2, T3 arg3)
    {
        BeginFromPool("Setup");
        return CompleteSetup((Entity: this, arg1, arg2, arg3), static life => life.Entity.OnSetup(life.arg1, life.arg2, life.arg3));
    }

    protected abstract bool OnSetup(T1 arg1, T2 arg2, T3 arg3);
}

/// <inheritdoc cref="PoolableEntity"/>
public abstract class PoolableEntity<T1, T2, T3, T4> : EntityBase, IPoolableEntity<T1, T2, T3, T4>
{
    public bool Setup(T1 arg1, T2 arg2, T3 arg3, T4 arg4)
    {
        BeginFromPool("Setup");
        // The tuple's element names come from the parameters: renaming arg4 means changing
        // life.arg4 too.
        return CompleteSetup((Entity: this, arg1, arg2, arg3, arg4), static life => life.Entity.OnSetup(life.arg1, life.arg2, life.arg3, life.arg4));
    }

    protected abstract bool OnSetup(T1 arg1, T2 arg2, T3 arg3, T4 arg4);
}
