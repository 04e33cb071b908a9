namespace Varnok;

/// <summary>Debris that flies off a broken piece.</summary>
public static class Fragment
{
    /// <param name="name">Of a template below Stage/Fragment.</param>
    public static void Launch(string name, Vector3 pos) { }
}
