namespace Stages;

/// <summary>Refuses pieces, overlays and generators that the game can't build as they are drawn.</summary>
static class PieceRules
{
    /// <summary>The highest level of each kind, by its name as a cell, an overlay or a summon. All other kinds have one level.</summary>
    static readonly Dictionary<string, int> highestLevels = new()
    {
        ["Ice"] = 3, ["Pin"] = 2, ["Box"] = 3, ["Cotton"] = 3, ["Balloon"] = 2, ["BombBalloon"] = 2,
        ["Pudding"] = 3, ["FlowerPot"] = 3, ["Gemstone"] = 3, ["MagicianHat"] = 3, ["DyeBottle"] = 3
    };

    static readonly Dictionary<CellType, PointI> largePieces = new()
    {
        [CellType.ButtonBox] = new(2, 2), [CellType.YarnBasket] = new(2, 2),
        [CellType.PuddingBundleHorizontal] = new(3, 1), [CellType.PuddingBundleVertical] = new(1, 3)
    };

    public static bool HasDrawing(string kind, int level) => level >= 1 && level <= highestLevels.GetValueOrDefault(kind, 1);

    public static void Check(StageDesign design, StageFile file)
    {
        foreach (var layer in design.LayerNames)
            foreach (var (cell, _) in design.Drawn(layer))
                if (!design.IsOpen(cell))
                    throw design.Wrong(cell, $"the {layer} lies outside the board");
        CheckLevels(design, file);
        CheckColors(design, file);
        CheckLargePieces(design, file);
        CheckHats(design, file);
        foreach (var cell in file.SpawnCells)
            if (design.IsOpen(cell - file.GetGravity(cell)))
                throw design.Wrong(cell, "the generator lies at no edge");
    }

    static void CheckLevels(StageDesign design, StageFile file)
    {
        foreach (var (cell, digit) in design.Drawn("level")) Demand(cell, $"{file.CellTypes[cell]}", digit - '0');
        foreach (var (cell, overlays) in file.OverlayTiles)
            foreach (var overlay in overlays)
                Demand(cell, $"{overlay.Type}", overlay.Level);

        void Demand(PointI cell, string kind, int level)
        {
            if (!HasDrawing(kind, level)) throw design.Wrong(cell, $"there is no drawing of {kind} at level {level}");
        }
    }

    static void CheckColors(StageDesign design, StageFile file)
    {
        foreach (var cell in file.Cells)
            if (file.GroupInfo.GetValueOrDefault(cell) > file.UsableColorCount || file.ColorInfo.TryGetValue(cell, out var color) && (int)color >= file.UsableColorCount)
                throw design.Wrong(cell, "the colour is not in play");
    }

    static void CheckLargePieces(StageDesign design, StageFile file)
    {
        HashSet<PointI> stars = [.. from part in design.Drawn("board") where part.Letter == '*' select part.Cell];
        foreach (var (cell, type) in file.CellTypes)
        {
            if (!largePieces.TryGetValue(type, out var size)) continue;
            foreach (var covered in design.Cells.Where(RectI.FromPosSize(cell, size).IsContained))
                if (file.OverlayTiles.ContainsKey(covered))
                    throw design.Wrong(covered, $"an overlay lies on the {type}");
            if (stars.RemoveWhere(RectI.FromPosSize(cell, size).IsContained) != size.x * size.y - 1)
                throw design.Wrong(cell, $"{size.x} by {size.y} cells must be drawn for the {type}");
        }
        if (stars.Count > 0) throw design.Wrong(stars.First(), "no piece covers the '*'");
    }

    static void CheckHats(StageDesign design, StageFile file)
    {
        foreach (var cell in design.Cells.Union(file.MagicianHatInfos.Keys))
        {
            var isHat = file.CellTypes.GetValueOrDefault(cell) == CellType.MagicianHat;
            if (isHat != file.MagicianHatInfos.ContainsKey(cell)) throw design.Wrong(cell, isHat ? "the hat summons nothing" : "there is no hat");
        }
    }
}
