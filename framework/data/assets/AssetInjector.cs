namespace Quorin;

/// <summary>Fills members that are marked with a path, template or node.</summary>
public static class AssetInjector
{
    public static void Inject(object obj) { }

    public static void Uninject(object obj) { }
}
