namespace Engine;

/// <summary>Finds active nodes of the loaded scenes by name, with a single look into a table.</summary>
internal static class NameIndex
{
    static readonly Dictionary<string, Entry> entries = [];
    static readonly Dictionary<string, Entry>.AlternateLookup<ReadOnlySpan<char>> bySpan = entries.GetAlternateLookup<ReadOnlySpan<char>>();

    /// <summary>All active nodes of one name; each holds a reference to the next.</summary>
    internal sealed class Entry(string name)
    {
        public string Name => name;
        public SceneNode? First { get; set; }
    }

    public static void Add(SceneNode node)
    {
        if (node.NameEntry is not null) return;
        if (!entries.TryGetValue(node.Name, out var entry)) entries[node.Name] = entry = new(node.Name);
        node.NameEntry = entry;
        node.NextOfName = entry.First;
        if (entry.First is not null) entry.First.PreviousOfName = node;
        entry.First = node;
    }

    public static void Remove(SceneNode node)
    {
        if (node.NameEntry is not { } entry) return;
        if (node.PreviousOfName is null) entry.First = node.NextOfName;
        else node.PreviousOfName.NextOfName = node.NextOfName;
        if (node.NextOfName is not null) node.NextOfName.PreviousOfName = node.PreviousOfName;
        (node.NameEntry, node.NextOfName, node.PreviousOfName) = (null, null, null);
        if (entry.First is null) entries.Remove(entry.Name);
    }

    public static SceneNode? Find(ReadOnlySpan<char> name)
    {
        if (!bySpan.TryGetValue(name, out var entry)) return null;
        SceneNode? best = null;
        for (var node = entry.First; node is not null; node = node.NextOfName)
            if (!IsDoomed(node) && (best is null || node.IsBefore(best)))
                best = node;
        return best;
    }

    public static void Clear() => entries.Clear();

    /// <summary>Whether a node or one above it is being destroyed; such nodes are no longer found.</summary>
    static bool IsDoomed(SceneNode? node)
    {
        for (; node is not null; node = node.ParentNode)
            if (node.IsDoomed)
                return true;
        return false;
    }
}
