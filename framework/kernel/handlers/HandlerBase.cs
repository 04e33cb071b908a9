namespace Quorin;

/// <summary>A registered handler. It is pooled, but returns to the pool only when no dispatch can come across it any more.</summary>
public abstract class HandlerBase
{
    public DelegateInfo DelegateInfo { get; private protected set; }
    public HandlerDesc Desc { get; private protected set; }

    /// <summary>True when the handler is removed, but a running dispatch may still come across it.</summary>
    public bool WillBeUnregistered { get; internal set; }

    /// <summary>Handles a message; true ends the dispatch.</summary>
    public abstract bool Handle(MessageCore msg);

    public virtual void Cleanup()
    {
        DelegateInfo = DelegateInfo.Null;
        Desc = HandlerDesc.Default;
        WillBeUnregistered = false;
    }

    /// <summary>Describes the handler in one line, for debugging.</summary>
    public virtual string Dump() => $"{DelegateInfo} / {Desc.Priority}";

    public bool Matches(DelegateInfo info, HandlerDesc desc) => Desc.TraitEquals(desc) && DelegateInfo == info;
}

/// <summary>A handler for one type of delegate.</summary>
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
