namespace Varnok;

// The part of a stage file with methods for tools that make and change stages.
public partial class StageFile
{
    /// <summary>Makes a full board with one scene.</summary>
    public static StageFile NewFile()
    {
        var file = new StageFile { Size = Coordinates.SceneSize, UsableColorCount = 6, MaxActionCount = 99, IcecreamSpawnMax = 3 };
        file.FillBoard();
        return file;
    }

    /// <summary>Fills the board with random pieces.</summary>
    public void FillBoard()
    {
        for (var x = 0; x < Size.x; x++)
            for (var y = 0; y < Size.y; y++)
            {
                AddCell(new(x, y));
                SetTileRandom(new(x, y), false);
            }
    }

    public void AddCell(PointI cell)
    {
        if (Coordinates.IsInside(Size, cell) && !Cells.Contains(cell)) Cells.Add(cell);
    }

    /// <summary>Removes a cell from the board. All other data about the cell stays in the file.</summary>
    public void RemoveCell(PointI cell) => Cells.Remove(cell);

    public PointI GetGravity(PointI cell) => Gravity.GetValueOrDefault(cell, PointI.Bottom);

    public void SetGravity(PointI cell, PointI gravity)
    {
        if (Coordinates.IsInside(Size, cell)) Gravity[cell] = gravity;
    }

    /// <summary>Removes the piece of a cell, but not its overlays, gimmicks, gravity and generators.</summary>
    public void ClearTile(PointI cell)
    {
        CellTypes.Remove(cell);
        ColorInfo.Remove(cell);
        BombInfo.Remove(cell);
        GroupInfo.Remove(cell);
        LevelInfo.Remove(cell);
        DirectionInfo.Remove(cell);
        MagicianHatInfos.Remove(cell);
    }

    public void SetTileColor(PointI cell, TileColor color)
    {
        SetTile(cell, CellType.Color, 0);
        ColorInfo[cell] = color;
    }

    public void SetTileBomb(PointI cell, BombType bombType)
    {
        SetTile(cell, CellType.Bomb, 0);
        BombInfo[cell] = bombType;
    }

    public void SetTileGroup(PointI cell, int group)
    {
        SetTile(cell, CellType.Group, 0);
        GroupInfo[cell] = group;
    }

    /// <param name="locked">True to keep boosters from being placed here as long as there is room elsewhere.</param>
    public void SetTileRandom(PointI cell, bool locked) => SetTile(cell, locked ? CellType.FilledLock : CellType.Filled, 0);

    public void SetTileEmpty(PointI cell) => SetTile(cell, CellType.Empty, 0);

    public void SetTile(PointI cell, CellType cellType, int level) => SetTile(cell, cellType, PointI.Zero, level);

    public void SetTile(PointI cell, CellType cellType, PointI direction, int level)
    {
        ClearTile(cell);
        CellTypes[cell] = cellType;
        if (direction != PointI.Zero) DirectionInfo[cell] = direction;
        if (level > 0) LevelInfo[cell] = level;
    }

    public void ClearGimmick(PointI cell) => Gimmicks.Remove(cell);

    public void RemoveGimmick(PointI cell, GimmickType gimmickType, bool removeEmptyList) =>
        Remove(Gimmicks, cell, gimmick => gimmick.Type == gimmickType, removeEmptyList);

    /// <summary>Adds a gimmick to a cell, in place of one of the same type.</summary>
    public void AddGimmick(PointI cell, GimmickType gimmickType)
    {
        RemoveGimmick(cell, gimmickType, false);
        Add(Gimmicks, cell, new() { Type = gimmickType });
    }

    public void ClearOverlayTile(PointI cell) => OverlayTiles.Remove(cell);

    public void RemoveOverlayTile(PointI cell, OverlayTileType overlayTileType, bool removeEmptyList) =>
        Remove(OverlayTiles, cell, overlay => overlay.Type == overlayTileType, removeEmptyList);

    /// <summary>Adds an overlay to a cell, in place of one of the same type.</summary>
    public void AddOverlayTile(PointI cell, OverlayTileType overlayTileType, int level)
    {
        RemoveOverlayTile(cell, overlayTileType, false);
        Add(OverlayTiles, cell, new() { Type = overlayTileType, Level = level });
    }

    static void Add<T>(Dictionary<PointI, List<T>> lists, PointI cell, T item)
    {
        if (!lists.TryGetValue(cell, out var list)) lists[cell] = list = [];
        list.Add(item);
    }

    static void Remove<T>(Dictionary<PointI, List<T>> lists, PointI cell, Predicate<T> match, bool removeEmptyList)
    {
        if (!lists.TryGetValue(cell, out var list)) return;
        list.RemoveAll(match);
        if (removeEmptyList && list.Count == 0) lists.Remove(cell);
    }
}
