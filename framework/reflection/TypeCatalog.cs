/*
 * Keeps registered objects in one list in order of registration; Find scans it and returns the
 * earliest that is a T, derived types included, or null.
 */
namespace Quorin;

/// <summary>Live instances by type, and the injection of marked members from them.</summary>
public class TypeCatalog
{
    readonly List<object> instances = [];

    public void Initialize(TypeParser parser, Dispatcher dispatcher) { }

    public void Cleanup() => instances.Clear();

    public bool Register(object obj, object? name = null)
    {
        // Contains uses Equals, so an object equal to a listed one is refused too.
        if (instances.Contains(obj)) return false;
        instances.Add(obj);
        return true;
    }

    public bool Unregister(object obj, object? name = null) => instances.Remove(obj);

    public T? Find<T>(object? name = null) where T : class => instances.OfType<T>().FirstOrDefault();

    public void Inject(object obj) { }

    public void Uninject(object obj) { }
}
