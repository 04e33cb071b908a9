namespace Quorin;

/// <summary>Marks a field of a machine's context that holds a part: an object with state handlers of its own.</summary>
public sealed class FSMPartAttribute(object? filter = null) : PartAttribute(filter);

/// <summary>
/// Base of parts: entities with state handlers that machines with different states can share. A part's handlers therefore name no state in
/// their attribute: they go by their method name or serve all states. The machine cleans the part up with itself.
/// </summary>
public abstract class FSMPartBase : EntityBase
{
    public FSM Fsm { get; internal set; } = null!;
}

/// <summary>A part whose owner has to set it up.</summary>
public abstract class FSMPart : FSMPartBase, IResettableEntity
{
    public bool Setup()
    {
        BeginAnew(nameof(Setup));
        return CompleteSetup(this, static part => part.OnSetup());
    }

    protected abstract bool OnSetup();
}

/// <inheritdoc cref="FSMPart"/>
public abstract class FSMPart<T1> : FSMPartBase, IResettableEntity<T1>
{
    public bool Setup(T1 arg1)
    {
        BeginAnew(nameof(Setup));
        return CompleteSetup((Part: this, arg1), static life => life.Part.OnSetup(life.arg1));
    }

    protected abstract bool OnSetup(T1 arg1);
}

/// <inheritdoc cref="FSMPart"/>
public abstract class FSMPart<T1, T2> : FSMPartBase, IResettableEntity<T1, T2>
{
    public bool Setup(T1 arg1, T2 arg2)
    {
        BeginAnew(nameof(Setup));
        return CompleteSetup((Part: this, arg1, arg2), static life => life.Part.OnSetup(life.arg1, life.arg2));
    }

    protected abstract bool OnSetup(T1 arg1, T2 arg2);
}

/// <inheritdoc cref="FSMPart"/>
public abstract class FSMPart<T1, T2, T3> : FSMPartBase, IResettableEntity<T1, T2, T3>
{
    public bool Setup(T1 arg1, T2 arg2, T3 arg3)
    {
        BeginAnew(nameof(Setup));
        return CompleteSetup((Part: this, arg1, arg2, arg3), static life => life.Part.OnSetup(life.arg1, life.arg2, life.arg3));
    }

    protected abstract bool OnSetup(T1 arg1, T2 arg2, T3 arg3);
}

/// <summary>A part that the machine sets up itself, after passing the context to it.</summary>
public abstract class FormalFSMPartBase : FSMPart
{
    public abstract void SetContext(object context);
}

/// <inheritdoc cref="FormalFSMPartBase"/>
public abstract class FormalFSMPart<TContext> : FormalFSMPartBase where TContext : class
{
    public TContext Context { get; private set; } = null!;

    public override void SetContext(object context) => Context = (context as TContext)!;
}
