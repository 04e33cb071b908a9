namespace Quorin;

/// <summary>Code that an editor may replace while the game runs; outside of one it holds nothing.</summary>
public class RuntimeAssembly
{
    public AssemblyCatalog Catalog { get; } = new();

    public void Cleanup() => Catalog.Clear();
}
