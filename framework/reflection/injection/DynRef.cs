namespace Quorin;

/// <summary>
/// Stands for the registered instance of a type: looked up when it is first read, and remembered. Keep it in a field that is
/// not readonly, or every read looks anew. It never lets go: whoever starts the framework twice resets it.
/// </summary>
public struct DynRef<T>(T? raw) where T : class
{
    public T? Raw = raw;

    public T? Ref => Raw ??= GameSystem.TypeCatalog.Find<T>();

    public static implicit operator T?(DynRef<T> reference) => reference.Ref;
    public static implicit operator DynRef<T>(T? instance) => new(instance);

    public static bool operator true(DynRef<T> reference) => reference.Ref != null;
    public static bool operator false(DynRef<T> reference) => reference.Ref == null;
    public static bool operator !(DynRef<T> reference) => reference.Ref == null;
}
