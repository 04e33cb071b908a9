namespace Varnok;

// The part of the builder that fills free cells with random colours without making a match. It starts at cells with a fixed colour,
// spreads from there, and notes for each colour where it would complete a match.
public partial class StageBuilder
{
    readonly List<TileColor> usableColors = [];
    readonly Dictionary<TileColor, HashSet<PointI>> unusableColors = [];

    // Cells that still need a colour, in the order of the file, and cells that get theirs next.
    readonly HashSet<PointI> notProcessedCells = [];
    readonly List<PointI> queue = [];
    int queueIndex;

    static bool IsFreeColor(CellType type) => type is CellType.Filled or CellType.FilledLock;
    static bool IsFixedColor(CellType type) => type is CellType.Color or CellType.Group;

    /// <param name="acceptMatches">True to accept a ready match when no other colour fits, instead of leaving a hole.</param>
    bool DeployTiles(bool acceptMatches)
    {
        foreach (var cells in unusableColors.Values) cells.Clear();
        notProcessedCells.Clear();
        queue.Clear();
        queueIndex = 0;
        foreach (var cell in stageData.Cells)
        {
            var type = stageData.GetCellType(cell);
            if (IsFreeColor(type)) notProcessedCells.Add(cell);
            else if (IsFixedColor(type)) queue.Add(cell);
            else if (type == CellType.Empty) DeployTile(cell, null);
            else if (Makers<CellType, PieceMaker>.Find(type) is { } make) DeployPiece(cell, make);
        }
        if (!ProcessQueue(acceptMatches)) return false;
        foreach (var cell in stageData.Cells)
        {
            AddQueue(cell);
            if (!ProcessQueue(acceptMatches)) return false;
        }
        return true;
    }

    bool ProcessQueue(bool acceptMatches)
    {
        for (; queueIndex < queue.Count; queueIndex++)
        {
            var cell = queue[queueIndex];
            var type = stageData.GetCellType(cell);
            if (type == CellType.Color) DeployColorTile(cell, stageData.GetCellColor(cell));
            else if (type == CellType.Group) DeployColorTile(cell, stageData.GetGroupColor(stageData.GetCellGroup(cell)));
            else if (!DeployRandomColorTile(cell, acceptMatches)) return false;
            foreach (var side in Coordinates.Sides) AddQueue(cell + side);
        }
        return true;
    }

    void AddQueue(PointI cell)
    {
        if (notProcessedCells.Remove(cell)) queue.Add(cell);
    }

    bool DeployRandomColorTile(PointI cell, bool acceptMatches)
    {
        usableColors.Shuffle();
        foreach (var color in usableColors)
        {
            if (UnusableCells(color).Contains(cell)) continue;
            DeployColorTile(cell, color);
            return true;
        }
        if (acceptMatches) DeployColorTile(cell, usableColors[0]);
        return acceptMatches;
    }

    void DeployColorTile(PointI cell, TileColor color)
    {
        var tile = EntityPool<ColorTile>.SpawnSetup(color)!;
        DeployTile(cell, tile);
        foreach (var side in Coordinates.Sides) UpdateUnusable(cell, side, tile);
    }

    /// <summary>Marks the cells on one side where a piece of this colour would complete a line of three or a square.</summary>
    void UpdateUnusable(PointI cell, PointI dir, ColorTile tile)
    {
        var next = cell + dir;
        if (grid.GetTile(next, allowNotActive: true) == null)
        {
            if (Matches(next + dir, tile)) SetUnusable(next, tile.TileColor);
            return;
        }
        if (!Matches(next, tile)) return;
        SetUnusable(next + dir, tile.TileColor);
        SetUnusable(cell - dir, tile.TileColor);
        CompleteSquare(next, cell, new(dir.y, dir.x), tile);
        CompleteSquare(next, cell, new(-dir.y, -dir.x), tile);
    }

    /// <summary>Marks a cell beside a pair if the other cell beside it has the same colour, as it would complete a square.</summary>
    void CompleteSquare(PointI cellA, PointI cellB, PointI side, ColorTile tile)
    {
        if (Matches(cellA + side, tile)) SetUnusable(cellB + side, tile.TileColor);
        if (Matches(cellB + side, tile)) SetUnusable(cellA + side, tile.TileColor);
    }

    bool Matches(PointI cell, ColorTile tile) => grid.GetTile(cell, allowNotActive: true)?.IsMatchable(tile) == true;

    void SetUnusable(PointI cell, TileColor color)
    {
        if (grid.IsInside(cell) && !stageData.IsBlocked(cell)) UnusableCells(color).Add(cell);
    }

    HashSet<PointI> UnusableCells(TileColor color) => unusableColors.TryGetValue(color, out var cells) ? cells : unusableColors[color] = [];
}
