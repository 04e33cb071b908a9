namespace Quorin;

public static class ComponentEx
{
    /// <summary>Destroys the components, but not their nodes, and empties the list.</summary>
    public static void DestroyAll<T>(List<T> list) where T : Component
    {
        foreach (var component in list) EngineObject.Destroy(component);
        list.Clear();
    }
}
