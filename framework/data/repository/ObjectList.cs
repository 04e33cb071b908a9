namespace Quorin;

/// <summary>A resource that lists other resources, so that a <see cref="Repository"/> can find them by name.</summary>
public class ObjectList : DataAsset
{
    public List<EngineObject> Objects = [];

    public void Sort() => Sort(Objects);
    public void Unique() => Unique(Objects);
    public void RemoveEmptyEntry() => Objects.RemoveAll(entry => !entry);

    /// <summary>Sorts by class, then by name. Equal ones keep their order.</summary>
    internal static void Sort(List<EngineObject> objects) =>
        Replace(objects, objects.Where(entry => entry).OrderBy(entry => entry.GetType().Name + entry.Name, StringComparer.Ordinal));

    internal static void Unique(List<EngineObject> objects) => Replace(objects, objects.Where(entry => entry).Distinct());

    static void Replace(List<EngineObject> objects, IEnumerable<EngineObject> arranged)
    {
        var kept = arranged.ToArray();
        objects.Clear();
        objects.AddRange(kept);
    }
}
