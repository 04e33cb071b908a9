namespace Workbench;

/// <summary>What the scenes so far have changed in the town: which props differ from the map's file, and who has moved in where.</summary>
sealed class PaperStory
{
    readonly HashSet<(string Map, string Prop)> toggled = [];
    readonly HashSet<(string Region, string Who)> residents = [];

    /// <summary>A text that is the same for stories with the same changes.</summary>
    public string Key => string.Join(' ', toggled.Order().Concat(residents.Order()));

    public PaperStory Copy()
    {
        var copy = new PaperStory();
        copy.toggled.UnionWith(toggled);
        copy.residents.UnionWith(residents);
        return copy;
    }

    public bool IsToggled(string map, string prop) => toggled.Contains((map, prop));

    public void Toggle(string map, string prop)
    {
        if (!toggled.Add((map, prop))) toggled.Remove((map, prop));
    }

    public bool HasMovedIn(string regionId, string who) => residents.Contains((regionId, who));

    public void MoveIn(string regionId, string who) => residents.Add((regionId, who));
}
