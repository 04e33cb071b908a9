namespace Quorin;

/// <summary>Runs its method and lets the dispatch go on.</summary>
public sealed class RegularHandler<T> : HandlerBase<Action<T>> where T : MessageCore
{
    public override bool Handle(MessageCore msg)
    {
        Handler((T)msg);
        return false;
    }
}
