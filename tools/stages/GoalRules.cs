namespace Stages;

/// <summary>Refuses goals that ask for more than the stage is sure to give.</summary>
static class GoalRules
{
    const int ENDLESS = 1_000_000;

    public static void Check(StageDesign design, StageFile file)
    {
        foreach (var (line, goal) in design.Goals.Zip(file.Objectives))
        {
            if (goal.ObjectiveType == ObjectiveType.Dye) continue;
            if (goal.ObjectiveValue < 1) throw design.Wrong(line, "the goal is met from the start");
            var stock = StockOf(goal, file);
            if (goal.ObjectiveValue > stock) throw design.Wrong(line, $"the goal asks for {goal.ObjectiveValue}, and the stage gives {stock}");
        }
    }

    static int StockOf(ObjectiveInfo goal, StageFile file)
    {
        // Goals, cells, overlays, summons and generated pieces all use the same name for a kind.
        var kind = $"{goal.ObjectiveType}";
        var named = CountCells(kind) + CountOverlays(kind) + CountSummoned(file, kind) + CountGenerated(file, kind);
        return goal.ObjectiveType switch
        {
            ObjectiveType.Color => goal.ObjectiveColor < file.UsableColorCount ? ENDLESS : 0,
            ObjectiveType.Group => goal.ObjectiveColor >= 1 && goal.ObjectiveColor <= file.UsableColorCount ? ENDLESS : 0,
            ObjectiveType.Bomb => ENDLESS,
            ObjectiveType.Icecream when file.IcecreamSpawnMax > 0 && file.SpawnTypes.ContainsValue(SpawnType.Icecream) => ENDLESS,
            ObjectiveType.Cherry => file.Cells.Count(cell => file.CellTypes[cell] == CellType.Filled && HasOverlay(cell, nameof(OverlayTileType.Cotton))),
            ObjectiveType.Button => ButtonBoxTile.BUTTON_COUNT * CountCells(nameof(CellType.ButtonBox)),
            ObjectiveType.Yarn => YarnBasketTile.YARN_COUNT * CountCells(nameof(CellType.YarnBasket)),
            ObjectiveType.Muffler => file.Mufflers.Count,
            ObjectiveType.Pudding => named + PuddingBundleTile.PUDDING_COUNT
                * (CountCells(nameof(CellType.PuddingBundleHorizontal)) + CountCells(nameof(CellType.PuddingBundleVertical))),
            _ => named
        };

        int CountCells(string name) => file.CellTypes.Values.Count(type => $"{type}" == name);
        int CountOverlays(string name) => file.Cells.Count(cell => HasOverlay(cell, name));
        bool HasOverlay(PointI cell, string name) => file.OverlayTiles.GetValueOrDefault(cell)?.Exists(overlay => $"{overlay.Type}" == name) == true;
    }

    /// <summary>Counts the pieces that hats are sure to summon: a group with several kinds may never choose the wanted one.</summary>
    static int CountSummoned(StageFile file, string kind) =>
        file.MagicianHatInfos.Values.SelectMany(hat => hat.SummonGroups)
            .Where(group => group.Elements.TrueForAll(element => $"{element.Type}" == kind))
            .Sum(group => group.Count);

    static int CountGenerated(StageFile file, string kind) =>
        (from index in file.SpawnIndex.Values
         let programme = file.SpawnInfos[index]
         from element in programme.Elements
         where $"{element.SpawnTile}".Split("Lv")[0] == kind
         select programme.UseProbability || programme.Loop ? ENDLESS : 1).Sum();
}
