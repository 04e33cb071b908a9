namespace Quorin;

public interface IResettableEntityBase : IEntityBase;

public interface IResettableEntity : IResettableEntityBase
{
    bool Setup();
}

public interface IResettableEntity<T1> : IResettableEntityBase
{
    bool Setup(T1 arg1);
}

public interface IResettableEntity<T1, T2> : IResettableEntityBase
{
    bool Setup(T1 arg1, T2 arg2);
}

public interface IResettableEntity<T1, T2, T3> : IResettableEntityBase
{
    bool Setup(T1 arg1, T2 arg2, T3 arg3);
}

public interface IResettableEntity<T1, T2, T3, T4> : IResettableEntityBase
{
    bool Setup(T1 arg1, T2 arg2, T3 arg3, T4 arg4);
}

/// <summary>An entity that can be set up again at any time; if it is still alive, it is cleaned up first.</summary>
public abstract class ResettableEntity : EntityBase, IResettableEntity
{
    public bool Setup()
    {
        BeginAnew("Setup");
        return CompleteSetup(this, static entity => entity.OnSetup());
    }

    /// <summary>Sets the entity up. Return false to refuse: then it is cleaned up again before anybody can find it.</summary>
    protected abstract bool OnSetup();
}

/// <inheritdoc cref="ResettableEntity"/>
public abstract class ResettableEntity<T1> : EntityBase, IResettableEntity<T1>
{
    public bool Setup(T1 arg1)
    {
        BeginAnew("Setup");
        return CompleteSetup((Entity: this, arg1), static life => life.Entity.OnSetup(life.arg1));
    }

    protected abstract bool OnSetup(T1 arg1);
}

/// <inheritdoc cref="ResettableEntity"/>
public abstract class ResettableEntity<T1, T2> : EntityBase, IResettableEntity<T1, T2>
{
    public bool Setup(T1 arg1, T2 arg2)
    {
        BeginAnew("Setup");
        return CompleteSetup((Entity: this, arg1, arg2), static life => life.Entity.OnSetup(life.arg1, life.arg2));
    }

    protected abstract bool OnSetup(T1 arg1, T2 arg2);
}

/// <inheritdoc cref="ResettableEntity"/>
public abstract class ResettableEntity<T1, T2, T3> : EntityBase, IResettableEntity<T1, T2, T3>
{
    public bool Setup(T1 arg1, T2 arg2, T3 arg3)
    {
        BeginAnew("Setup");
        return CompleteSetup((Entity: this, arg1, arg2, arg3), static life => life.Entity.OnSetup(life.arg1, life.arg2, life.arg3));
    }

    protected abstract bool OnSetup(T1 arg1, T2 arg2, T3 arg3);
}

/// <inheritdoc cref="ResettableEntity"/>
public abstract class ResettableEntity<T1, T2, T3, T4> : EntityBase, IResettableEntity<T1, T2, T3, T4>
{
    public bool Setup(T1 arg1, T2 arg2, T3 arg3, T4 arg4)
    {
        BeginAnew("Setup");
        return CompleteSetup((Entity: this, arg1, arg2, arg3, arg4), static life => life.Entity.OnSetup(life.arg1, life.arg2, life.arg3, life.arg4));
    }

    protected abstract bool OnSetup(T1 arg1, T2 arg2, T3 arg3, T4 arg4);
}
