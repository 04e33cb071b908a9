namespace Varnok;

/// <summary>
/// The model of the board: it knows which piece stands where, who holds which cell for an action, which cells are switched off and
/// which scene is played. It moves pieces only when asked, and sends a message for most changes.
/// </summary>
public partial class Grid : ResettableEntity
{
    readonly Dictionary<Tile, PointI> tileToCell = [];
    readonly List<PointI> activeCells = [];
    readonly Occupied occupiedMsg = new();
    readonly Unoccupied unoccupiedMsg = new();

    [Injection] readonly StageData stageData = null!;

    // All are indexed by row and column.
    Tile?[] occupancy = [];
    List<EntityBase>[] locks = [];
    List<EntityBase>[] deactivates = [];
    bool[] isStageCell = [];

    public PointI Size { get; private set; }

    /// <summary>The cells of the scene that is being played, as a rectangle.</summary>
    public RectI ActiveArea { get; private set; }

    /// <summary>The cells of the stage that lie inside <see cref="ActiveArea"/>.</summary>
    public List<PointI> ActiveCells => activeCells;

    /// <summary>The index of the current scene; -1 while unknown.</summary>
    public int SceneIndex { get; private set; } = -1;

    public void SetActiveArea(int sceneIndex)
    {
        SetActiveArea(stageData.Scenes[sceneIndex].Origin);
        SceneIndex = sceneIndex;
        new ActiveAreaChanged { ActiveArea = ActiveArea }.Dispatch();
    }

    /// <summary>Makes the scene that begins at this cell the current one, without a message.</summary>
    public void SetActiveArea(PointI origin)
    {
        SceneIndex = -1;
        ActiveArea = RectI.FromPosSize(origin, Coordinates.SceneSize);
        activeCells.Clear();
        for (var x = ActiveArea.left; x < ActiveArea.right; x++)
            for (var y = ActiveArea.top; y < ActiveArea.bottom; y++)
                if (IsStageCell(new(x, y)))
                    activeCells.Add(new(x, y));
    }

    /// <summary>Puts a piece on the grid. Returns false and changes nothing when one of its cells is taken.</summary>
    public bool Occupy(Tile? tile, PointI cell)
    {
        if (tile == null || !IsFree(cell, tile.Size)) return false;
        tileToCell[tile] = cell;
        tile.UpdateCellFromGrid();
        Write(cell, tile.Size, tile);
        for (var i = 0; i < tile.Size.x * tile.Size.y; i++) DispatchOccupied(tile, CellOf(cell, tile.Size, i));
        return true;
    }

    public void Unoccupy(Tile? tile)
    {
        if (tile == null || !tileToCell.Remove(tile, out var cell)) return;
        var size = tile.Size;
        Write(cell, size, null);
        for (var i = 0; i < size.x * size.y; i++) DispatchUnoccupied(CellOf(cell, size, i));
    }

    /// <summary>Moves a piece to another cell, as in a fall. Returns false when a cell there is taken, even by the piece itself.</summary>
    public bool Move(Tile? tile, PointI cell)
    {
        if (tile == null || !tileToCell.TryGetValue(tile, out var old) || !IsFree(cell, tile.Size)) return false;
        var size = tile.Size;
        Write(old, size, null);
        Write(cell, size, tile);
        tileToCell[tile] = cell;
        tile.UpdateCellFromGrid();
        for (var i = 0; i < size.x * size.y; i++) DispatchUnoccupied(CellOf(old, size, i));
        for (var i = 0; i < size.x * size.y; i++) DispatchOccupied(tile, CellOf(cell, size, i));
        return true;
    }

    /// <summary>Exchanges the pieces of two cells, either of which may be empty. Only for pieces of one cell; sends no message.</summary>
    public void Swap(PointI cellA, PointI cellB)
    {
        var (tileA, tileB) = (occupancy[IndexOf(cellA)], occupancy[IndexOf(cellB)]);
        Put(tileB, cellA);
        Put(tileA, cellB);
    }

    public PointI GetCell(Tile tile) => GetCell(tile, Coordinates.INVALID_CELL);
    public PointI GetCell(Tile tile, PointI defaultValue) => tileToCell.GetValueOrDefault(tile, defaultValue);

    /// <param name="cell">May lie outside the grid, where there is no piece.</param>
    /// <param name="allowNotActive">Also finds pieces of other scenes and on cells that are switched off.</param>
    public Tile? GetTile(PointI cell, bool allowNotActive = false) =>
        (allowNotActive ? IsInside(cell) : IsActive(cell)) ? occupancy[IndexOf(cell)] : null;

    public T? GetTile<T>(PointI cell, bool allowNotActive = false) where T : Tile => GetTile(cell, allowNotActive) as T;

    public bool IsEmpty(PointI cell) => occupancy[IndexOf(cell)] == null;

    public bool IsInside(PointI cell) => (uint)cell.x < (uint)Size.x && (uint)cell.y < (uint)Size.y;
    public bool IsInside(PointI cell, PointI size) => size.y < 1 || IsInside(cell) && IsInside(cell + size - PointI.One);
    public bool IsInsideActiveArea(PointI cell) => ActiveArea.IsContained(cell);

    /// <summary>Whether the cell takes part in the game: it belongs to the stage and the current scene, and isn't switched off.</summary>
    public bool IsActive(PointI cell) => IsInside(cell) && ActiveArea.IsContained(cell) && isStageCell[IndexOf(cell)] && deactivates[IndexOf(cell)].Count == 0;

    /// <summary>Whether the cell takes part in the game, apart from what this entity itself has switched off.</summary>
    public bool IsActive(PointI cell, EntityBase e)
    {
        if (!IsInside(cell) || !ActiveArea.IsContained(cell) || !isStageCell[IndexOf(cell)]) return false;
        var entities = deactivates[IndexOf(cell)];
        return entities.Count == 0 || entities.Count == 1 && entities[0] == e;
    }

    protected override bool OnSetup()
    {
        SceneIndex = -1;
        Size = stageData.Size;
        var count = Size.x * Size.y;
        occupancy = new Tile?[count];
        locks = NewLists(count);
        deactivates = NewLists(count);
        isStageCell = new bool[count];
        foreach (var cell in stageData.Cells)
            if (IsInside(cell))
                isStageCell[IndexOf(cell)] = true;
        return true;
    }

    protected override void OnCleanup()
    {
        Size = PointI.Zero;
        ActiveArea = default;
        (occupancy, locks, deactivates, isStageCell) = ([], [], [], []);
        tileToCell.Clear();
        activeCells.Clear();
    }

    static List<EntityBase>[] NewLists(int count)
    {
        var lists = new List<EntityBase>[count];
        for (var i = 0; i < count; i++) lists[i] = [];
        return lists;
    }

    /// <summary>Returns the cell with this number among those that a piece covers, counted row by row.</summary>
    static PointI CellOf(PointI cell, PointI size, int i) => new(cell.x + i % size.x, cell.y + i / size.x);

    int IndexOf(PointI cell) => cell.y * Size.x + cell.x;

    bool IsStageCell(PointI cell) => IsInside(cell) && isStageCell[IndexOf(cell)];

    bool IsFree(PointI cell, PointI size)
    {
        if (!IsInside(cell, size)) return false;
        for (var i = 0; i < size.x * size.y; i++)
            if (!IsEmpty(CellOf(cell, size, i)))
                return false;
        return true;
    }

    void Write(PointI cell, PointI size, Tile? tile)
    {
        for (var i = 0; i < size.x * size.y; i++) occupancy[IndexOf(CellOf(cell, size, i))] = tile;
    }

    void Put(Tile? tile, PointI cell)
    {
        occupancy[IndexOf(cell)] = tile;
        if (tile == null) return;
        tileToCell[tile] = cell;
        tile.UpdateCellFromGrid();
    }

    void DispatchOccupied(Tile tile, PointI cell)
    {
        (occupiedMsg.Tile, occupiedMsg.Cell) = (tile, cell);
        occupiedMsg.Dispatch();
    }

    void DispatchUnoccupied(PointI cell)
    {
        unoccupiedMsg.Cell = cell;
        unoccupiedMsg.Dispatch();
    }
}
