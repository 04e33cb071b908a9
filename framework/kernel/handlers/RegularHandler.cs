namespace Quorin;

/// <summary>A handler that runs its method and never ends the dispatch.</summary>
public sealed class RegularHandler<T> : HandlerBase<Action<T>> where T : MessageCore
{
    public override bool Handle(MessageCore msg)
    {
        Handler((T)msg);
        return false;
    }
}
