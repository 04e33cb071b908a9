namespace Varnok;

/// <summary>
/// Where to search. Of the flags about scenes, only the first of CurrentAreaOnly, WithoutNextSceneArea, WithoutNotPlayedSceneArea and
/// PlayedSceneArea counts.
/// </summary>
[Flags]
public enum FindOptions
{
    /// <summary>Searches the cells of the current scene.</summary>
    None = 0,

    /// <summary>Searches the cells of the whole stage.</summary>
    AllowNotActive = 1,
    WithoutNextSceneArea = 2,
    CurrentAreaOnly = 4,

    /// <summary>Finds only cells on which a piece stands.</summary>
    Occupied = 8,
    PlayedSceneArea = 16,
    WithoutNotPlayedSceneArea = 32,
}

// The part of the grid that finds cells and pieces. Every search overwrites the previous list: copy what you keep.
public partial class Grid
{
    readonly List<Tile> tempTiles = [];
    readonly List<PointI> tempCells = [];
    readonly HashSet<Tile> foundTiles = [];

    public List<PointI> GetCells(FindOptions options)
    {
        tempCells.Clear();
        tempCells.AddRange(Has(options, FindOptions.AllowNotActive) ? stageData.Cells : activeCells);
        if (Has(options, FindOptions.Occupied)) RemoveCells(static (grid, cell) => grid.GetTile(cell, allowNotActive: true) == null);

        const FindOptions scenes = FindOptions.CurrentAreaOnly | FindOptions.WithoutNextSceneArea | FindOptions.WithoutNotPlayedSceneArea | FindOptions.PlayedSceneArea;
        if ((options & scenes) == 0) return tempCells;
        if (SceneIndex < 0)
        {
            EngineConsole.Warning("Current scene unknown");
            return tempCells;
        }
        var isLastScene = SceneIndex == stageData.Scenes.Count - 1;
        if (Has(options, FindOptions.CurrentAreaOnly)) RemoveCells(static (grid, cell) => !grid.IsInScenes(cell, grid.SceneIndex, grid.SceneIndex));
        else if (isLastScene) return tempCells;
        else if (Has(options, FindOptions.WithoutNextSceneArea)) RemoveCells(static (grid, cell) => grid.IsInScenes(cell, grid.SceneIndex + 1, grid.SceneIndex + 1));
        else if (Has(options, FindOptions.WithoutNotPlayedSceneArea)) RemoveCells(static (grid, cell) => grid.IsInScenes(cell, grid.SceneIndex + 1, int.MaxValue));
        else RemoveCells(static (grid, cell) => !grid.IsInScenes(cell, 0, grid.SceneIndex));
        return tempCells;
    }

    /// <summary>
    /// Finds the pieces of a kind, each once however many cells it covers. A recursive search also looks inside overlays, and then
    /// returns the overlay, not the piece inside it.
    /// </summary>
    public List<Tile> GetTiles<T>(bool recursive, FindOptions options) where T : Tile
    {
        tempTiles.Clear();
        foundTiles.Clear();
        foreach (var cell in GetCells(options))
            if (GetTile(cell, allowNotActive: true) is { } tile && Holds<T>(tile, recursive) && foundTiles.Add(tile))
                tempTiles.Add(tile);
        return tempTiles;
    }

    public int GetTileCount<T>(bool recursive, FindOptions options) where T : Tile => GetTiles<T>(recursive, options).Count;

    static bool Has(FindOptions options, FindOptions flag) => (options & flag) != 0;

    static bool Holds<T>(Tile tile, bool recursive) where T : Tile
    {
        for (var inner = tile; inner != null; inner = (inner as ContainableOverlayTile)?.ContainTileRaw)
            if (inner is T) return true;
            else if (!recursive) return false;
        return false;
    }

    bool IsInScenes(PointI cell, int first, int last)
    {
        for (var i = first; i <= last && i < stageData.Scenes.Count; i++)
            if (RectI.FromPosSize(stageData.Scenes[i].Origin, Coordinates.SceneSize).IsContained(cell))
                return true;
        return false;
    }

    void RemoveCells(Func<Grid, PointI, bool> isOut)
    {
        var kept = 0;
        for (var i = 0; i < tempCells.Count; i++)
            if (!isOut(this, tempCells[i]))
                tempCells[kept++] = tempCells[i];
        tempCells.RemoveRange(kept, tempCells.Count - kept);
    }
}
