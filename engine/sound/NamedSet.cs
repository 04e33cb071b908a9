namespace Engine;

/// <summary>Finds components by the names of their nodes, in any case. Of several with one name, the newest counts.</summary>
internal sealed class NamedSet<T>(string kind) where T : ScriptComponent
{
    readonly List<T> all = [];
    readonly HashSet<string> missed = new(StringComparer.OrdinalIgnoreCase);

    public IReadOnlyList<T> All => all;

    public void Add(T component) => all.Add(component);
    public void Remove(T component) => all.Remove(component);

    public T? Find(string name)
    {
        for (var i = all.Count - 1; i >= 0; i--)
            if (all[i].Name.Equals(name, StringComparison.OrdinalIgnoreCase))
                return all[i];
        return null;
    }

    /// <summary>Finds a component by name; null, with a single warning, when it is missing.</summary>
    public T? Get(string name)
    {
        var found = Find(name);
        if (found is null && missed.Add(name)) EngineConsole.Warning($"There is no {kind} {name}");
        return found;
    }

    public void Clear()
    {
        all.Clear();
        missed.Clear();
    }
}
