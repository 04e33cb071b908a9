/*
 * Loads each map of each region and checks the result against the tables and the resources. Run
 * does the loading and hands every map that could be read to Check, which looks at names,
 * pictures, links between maps, the places of characters and the props that interactions need.
 * Covers decides whether a sprite takes up a cell.
 */
namespace Workbench;

/// <summary>Reads every map of the town as the game does, and checks what stands on it.</summary>
static class MapCheck
{
    [ChecksTables]
    public static void Run(TableProblems problems, AuthoredNodes nodes)
    {
        foreach (var region in GameDB.RegionTable.Rows)
        {
            problems.At("CSV/Region/Region", region.Id).Expect(region.Maps.Count > 0, "it has no map");

            // A missing file is reported by the check of regions.
            foreach (var map in region.Maps.Where(map => Resources.Exists("Town/Data/" + map, typeof(TextResource))))
            {
                // Each map gets a world of its own, so that objects of one map are not counted as
                // doubles in the next.
                var world = new TownWorld([]);
                var isRead = TownStorage.Load(TownModule.GetMapPath(map), world);
                problems.At("Town/Data/" + map, map).Expect(isRead, "the map cannot be read");
                if (isRead) Check(problems, region, map, world);
            }
        }
    }

    public static void Check(TableProblems problems, RegionRow region, string map, TownWorld world)
    {
        TableProblems.Row At(string name) => problems.At("Town/Data/" + map, name);

        var sprites = TownWorld.SPRITE_LAYERS.SelectMany(world.SpritesOf).ToList();
        // Sprites and characters are counted together, so a sprite and a character of the same
        // name are reported as well as two sprites.
        foreach (var (name, count) in sprites.Concat<TownObject>(world.CharacterList).CountBy(item => item.Name))
            At(name).Expect(count == 1, "the name is there twice");
        foreach (var sprite in sprites)
        {
            At(sprite.Name).Refers("ResourceName", sprite.ResourceName, name => Resources.Exists(TownSprite.ATLAS_PATH_PREFIX + name, typeof(Sprite)));
            // A link must lead to another map of the same region; one that leads back to its own
            // map is reported.
            At(sprite.Name).Refers("ConnectedMap", sprite.ConnectedMap, target => target != map && region.Maps.Contains(target));
        }

        // Hidden props count, too, as the story may show any of them.
        var obstacles = world.UnderPropList.Concat(world.PropList).Where(sprite => !sprite.IsMovable).ToList();
        foreach (var character in world.CharacterList)
        {
            var at = At(character.Name);
            var place = GridMap.TransWorldToCellCoord(character.Position, new(world.GridMapInfo.XLength, world.GridMapInfo.YLength));
            at.Refers("Name", character.Name, GameDB.CharacterTable.Contains);
            at.Expect(place is { x: >= 0, y: >= 0 }, "stands outside the grid");
            // Mannequins may stand on blocked cells, but their name and place have been checked by
            // now. A character without a row is no mannequin here, so its cell is still tested.
            if (GameDB.CharacterTable.Find(character.Name) is { } row && (row.Specialty & CharacterSpecialty.Mannequin) != 0) continue;
            foreach (var obstacle in obstacles) at.Expect(!Covers(obstacle, new(place)), $"stands on a cell that {obstacle.Name} blocks");
        }

        // Rows are matched to this map by the key made of region and map, and the prop must then
        // be among the sprites just read, in whichever layer.
        foreach (var row in GameDB.TownInteractionTable.Rows.Where(row => row.InteractionType == InteractionType.ActiveProp))
            if (TownModule.GetRegionMapKey(row.RegionId, row.Map) == TownModule.GetRegionMapKey(region.Id, map))
                problems.At("CSV/TownInteraction/TownInteraction", row.Id).Refers("PropName", row.PropName, name => sprites.Exists(sprite => sprite.Name == name));
    }

    /// <summary>
    /// The sprite reaches from Bottom over Size cells, and the far edges are outside. With Bottom
    /// (3, 4) and Size (2, 1) it covers (3, 4) and (4, 4); cell (5, 4) gives an offset of 2, which
    /// is not below 2, and cell (2, 4) gives -1.
    /// </summary>
    public static bool Covers(TownSprite sprite, PointI cell) =>
        cell - sprite.Bottom is { x: >= 0, y: >= 0 } within && within.x < sprite.Size.x && within.y < sprite.Size.y;
}
