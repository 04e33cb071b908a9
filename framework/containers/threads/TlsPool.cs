using System.Diagnostics;

namespace Quorin;

/// <summary>A pool of objects of any type. Each thread has its own, and gets back only objects that it returned itself.</summary>
public sealed class TlsPool
{
    readonly ThreadLocal<Dictionary<Type, List<object>>> spares = new(() => []);

    public T Spawn<T>() where T : class, new() => SpawnIfCapable<T>() ?? new T();

    public object Spawn(Type type) => TakeSpare(type) ?? Activator.CreateInstance(type)!;

    /// <summary>Takes an object from the pool; null when it has none of this type.</summary>
    public T? SpawnIfCapable<T>() where T : class => (T?)TakeSpare(typeof(T));

    public void Despawn(object obj)
    {
        var list = spares.Value!.GetOrNew(obj.GetType());
        DebugCheckDuplication(list, obj);
        list.Add(obj);
    }

    public void Clear() => spares.Value!.Clear();

    [Conditional("DEBUG")]
    internal static void DebugCheckDuplication<T>(List<T> list, T obj) where T : class
    {
        if (list.Exists(spare => ReferenceEquals(spare, obj)))
            throw new InvalidOperationException($"Same object despawned again: {obj.GetType()}");
    }

    object? TakeSpare(Type type) => spares.Value!.TryGetValue(type, out var list) && list.Count > 0 ? list.RemoveLast() : null;
}
