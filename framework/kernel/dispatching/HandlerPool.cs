using System.Collections;

namespace Quorin;

/// <summary>Free handlers and handler lists of one dispatcher, so of one thread.</summary>
public sealed class HandlerPool
{
    readonly Pool pool = new();

    /// <summary>A handler for that shape of delegate, or none when there is no such handler.</summary>
    internal HandlerBase? Spawn<T>(Delegate handler, DelegateInfo info, HandlerDesc desc) where T : MessageCore => handler switch
    {
        Action<T> action when desc.Scheme == ChoreScheme.Thread => pool.Spawn<ThreadedHandler<T>>().Setup(action, info, desc),
        Action<T> action => pool.Spawn<RegularHandler<T>>().Setup(action, info, desc),
        Func<T, bool> chain when desc.Scheme != ChoreScheme.Thread => pool.Spawn<ChainHandler<T>>().Setup(chain, info, desc),
        Func<T, IEnumerator> chore when desc.Scheme != ChoreScheme.Thread => pool.Spawn<ChoreHandler<T>>().Setup(chore, info, desc),
        _ => null,
    };

    internal void Despawn(HandlerBase handler)
    {
        handler.Cleanup();
        pool.Despawn(handler);
    }

    internal List<HandlerBase> SpawnList() => pool.Spawn<List<HandlerBase>>();

    internal void Despawn(List<HandlerBase> list)
    {
        list.Clear();
        pool.Despawn(list);
    }

    internal TObject SpawnGeneric<TObject>() where TObject : class, new() => pool.Spawn<TObject>();

    internal void DespawnGeneric(object obj) => pool.Despawn(obj);
}
