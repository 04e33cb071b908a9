namespace Quorin;

/// <summary>A handler whose method ends the dispatch by returning true.</summary>
public sealed class ChainHandler<T> : HandlerBase<Func<T, bool>> where T : MessageCore
{
    public override bool Handle(MessageCore msg) => Handler((T)msg);
}
