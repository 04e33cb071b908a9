using System.Collections;

namespace Quorin;

/// <summary>Reuses the handlers and handler lists of one dispatcher. Not thread-safe.</summary>
public sealed class HandlerPool
{
    readonly Pool pool = new();

    /// <summary>Takes a handler for this type of delegate; null when there is no handler for it.</summary>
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
