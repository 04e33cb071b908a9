namespace Quorin;

/// <summary>Ends the dispatch when its method returns true.</summary>
public sealed class ChainHandler<T> : HandlerBase<Func<T, bool>> where T : MessageCore
{
    public override bool Handle(MessageCore msg) => Handler((T)msg);
}
