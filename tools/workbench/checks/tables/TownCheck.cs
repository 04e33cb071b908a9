/*
 * Checks that regions, town interactions and character arrangements name things that exist, in the
 * tables, the resources or the authored nodes. Interactions and arrangements both lie on a map of
 * a region, so both go through CheckPlace.
 */
namespace Workbench;

/// <summary>Checks regions, and the people and interactions that they contain.</summary>
static class TownCheck
{
    [ChecksTables]
    public static void Run(TableProblems problems, AuthoredNodes nodes)
    {
        foreach (var row in GameDB.RegionTable.Rows)
        {
            var at = problems.At("CSV/Region/Region", row.Id);
            at.Refers("IconName", row.IconName, GameDB.TextTable.Contains);
            at.Refers("Maps", row.Maps, map => Resources.Exists("Town/Data/" + map, typeof(TextResource)));
            // Cells hold only the last part of a name, and the prefix is added here: "Park" asks
            // for the playlist "TownBgm_Park".
            at.Refers("BgmName", row.BgmName, name => nodes.HasPlaylist("TownBgm_" + name));
            at.Refers("StageBgName", row.StageBgName, name => Resources.Exists("Stage/BackgroundFar/" + name, typeof(Sprite)));
        }
        foreach (var row in GameDB.TownInteractionTable.Rows)
        {
            var at = problems.At("CSV/TownInteraction/TownInteraction", row.Id);
            CheckPlace(at, row.RegionId, row.Map);
            at.Refers("PlayCondition", row.PlayCondition, GameDB.QuestTable.Contains);
        }
        foreach (var row in GameDB.CharacterArrangementTable.Rows)
        {
            var at = problems.At("CSV/CharacterArrangement/CharacterArrangement", row.Id);
            CheckPlace(at, row.RegionId, row.Map);
            at.Refers("Character", row.Character, GameDB.CharacterTable.Contains);
        }
    }

    static void CheckPlace(TableProblems.Row at, string region, string map)
    {
        at.Refers("RegionId", region, GameDB.RegionTable.Contains);
        // The map must belong to the region named in the same row; existing in another region is
        // not enough. If the region is not found, the comparison with true fails, so a named map
        // is reported along with it.
        at.Refers("Map", map, name => GameDB.RegionTable.Find(region)?.Maps.Contains(name) == true);
    }
}
