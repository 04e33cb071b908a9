namespace Quorin;

/// <summary>A registered handler. Pooled: a group gives it back when no dispatch can still meet it.</summary>
public abstract class HandlerBase
{
    public DelegateInfo DelegateInfo { get; private protected set; }
    public HandlerDesc Desc { get; private protected set; }

    /// <summary>Removed, but a running dispatch may still come across it.</summary>
    public bool WillBeUnregistered { get; internal set; }

    /// <summary>True ends the dispatch.</summary>
    public abstract bool Handle(MessageCore msg);

    public virtual void Cleanup()
    {
        DelegateInfo = DelegateInfo.Null;
        Desc = HandlerDesc.Default;
        WillBeUnregistered = false;
    }

    /// <summary>One line for a developer: method and priority.</summary>
    public virtual string Dump() => $"{DelegateInfo} / {Desc.Priority}";

    public bool Matches(DelegateInfo info, HandlerDesc desc) => Desc.TraitEquals(desc) && DelegateInfo == info;
}

/// <summary>A handler over one shape of delegate.</summary>
public abstract class HandlerBase<TDelegate> : HandlerBase where TDelegate : Delegate
{
    protected TDelegate Handler { get; private set; } = null!;

    internal HandlerBase Setup(TDelegate handler, DelegateInfo info, HandlerDesc desc)
    {
        Handler = handler;
        DelegateInfo = info;
        Desc = desc;
        return this;
    }

    public override void Cleanup()
    {
        base.Cleanup();
        Handler = null!;
    }
}
