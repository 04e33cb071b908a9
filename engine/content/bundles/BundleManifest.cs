namespace Engine;

/// <summary>Lists all bundles of a set, and for each of them the bundles that it needs.</summary>
public sealed class BundleManifest : DataAsset
{
    public List<BundleEntry> Bundles { get; set; } = [];

    public IEnumerable<string> Names => Bundles.Select(bundle => bundle.Name);

    public IReadOnlyList<string> DirectDependencies(string bundle) => Bundles.Find(entry => entry.Name == bundle)?.Needs ?? [];

    /// <summary>All bundles that a bundle needs, also indirectly. Each comes once, after those that it needs itself.</summary>
    public IReadOnlyList<string> Dependencies(string bundle)
    {
        var found = new List<string>();
        var met = new HashSet<string> { bundle };
        Add(bundle);
        return found;

        void Add(string name)
        {
            foreach (var needed in DirectDependencies(name))
                if (met.Add(needed))
                {
                    Add(needed);
                    found.Add(needed);
                }
        }
    }
}

public sealed class BundleEntry
{
    public string Name { get; set; } = "";
    public List<string> Needs { get; set; } = [];
}
