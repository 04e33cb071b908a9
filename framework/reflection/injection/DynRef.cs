namespace Quorin;

/// <summary>
/// Refers to the registered instance of a type. It is found at the first access and then remembered for ever, so reset this if the
/// framework is started a second time. Don't use it in a readonly field, where it could not remember anything.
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
