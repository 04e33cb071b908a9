namespace Workbench;

/// <summary>One map at a point of the story, with the people on it. Ways are searched as in the game, but nothing is shown.</summary>
sealed class PaperMap(string regionId, string name, TownWorld world, PaperStory story)
{
    public string RegionId => regionId;
    public Dictionary<string, PointI> Cast { get; } = [];

    /// <summary>Adds the characters that the map lists, at their own places, if they have moved into its region.</summary>
    public void AddResidents()
    {
        foreach (var listed in world.CharacterList.Where(listed => story.HasMovedIn(regionId, listed.Name) || IsMannequin(listed.Name)))
            Cast[listed.Name] = new(GridMap.TransWorldToCellCoord(listed.Position, new(world.GridMapInfo.XLength, world.GridMapInfo.YLength)));
    }

    public bool IsShown(string prop) => TownWorld.SPRITE_LAYERS.SelectMany(world.SpritesOf).Any(sprite => sprite.Name == prop && IsShown(sprite));

    /// <summary>Shows or hides a prop. Like the two methods below, returns what is wrong, or null.</summary>
    public string? Change(PropChangeData change)
    {
        if (!TownWorld.SPRITE_LAYERS.Contains(change.ViewType) || world.SpritesOf(change.ViewType).Find(one => one.Name == change.PropName) is not { } prop)
            return $"{name} has no {change.PropName} in its layer {change.ViewType}";
        if (IsShown(prop) == change.IsActive) return $"{prop.Name} is {(change.IsActive ? "shown" : "hidden")} already";
        story.Toggle(name, prop.Name);
        return Cast.Select(one => FaultOfPlace(one.Key, one.Value)).FirstOrDefault(fault => fault != null);
    }

    public string? Place(string who, PointI cell)
    {
        Cast[who] = cell;
        return FaultOfPlace(who, cell);
    }

    public string? Walk(string who, PointI goal)
    {
        var start = Cast[who];
        if (Place(who, goal) is { } fault) return fault;
        if (start == goal) return null;
        var way = new PathSearch(cell => FindObstacle(who, cell) == null).Find(GridMap.CenterOf(start), GridMap.CenterOf(goal));
        return way.Count > 0 ? null : $"{who} has no way from {start} to {goal}";
    }

    static bool IsMannequin(string who) => GameDB.CharacterTable.Find(who) is { } row && (row.Specialty & CharacterSpecialty.Mannequin) != 0;

    bool IsShown(TownSprite sprite) => sprite.IsActive != story.IsToggled(name, sprite.Name);

    string? FaultOfPlace(string who, PointI cell) =>
        !IsMannequin(who) && FindObstacle(who, cell) is { } obstacle ? $"{who} would stand at {cell}, where {obstacle} is" : null;

    string? FindObstacle(string who, PointI cell)
    {
        if (cell.x < 0 || cell.y < 0 || cell.x >= world.GridMapInfo.XLength || cell.y >= world.GridMapInfo.YLength) return "no floor";
        return world.UnderPropList.Concat(world.PropList).FirstOrDefault(prop => !prop.IsMovable && MapCheck.Covers(prop, cell) && IsShown(prop))?.Name
            ?? Cast.FirstOrDefault(other => other.Key != who && other.Value == cell).Key;
    }
}
