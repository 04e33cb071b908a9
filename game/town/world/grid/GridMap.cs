namespace Varnok;

/// <summary>
/// The cells of the map that is shown: where they lie, which can be walked on, and what is drawn in front of what.
/// Cell (0, 0) is the front corner; x runs up to the right, y up to the left.
/// </summary>
public partial class GridMap : Component
{
    public const float CELL_WIDTH = 1, CELL_HEIGHT = 0.5f;

    /// <summary>The length of a cell's edge in the world.</summary>
    public const float CELL_UNIT_DISTANCE = 0.559017f;

    const int RANDOM_POSITION_MAX_TRY_COUNT = 10000;

    public class Cell
    {
        public bool IsMovable = true;

        public Cell Clone() => new() { IsMovable = IsMovable };
    }

    [RunTimeOnly] public List2D<Cell> Cells { get; } = new();

    public static Vector3 TransCellToWorldCoord(PointF cell) => new((cell.x - cell.y) * CELL_WIDTH / 2, (cell.x + cell.y) * CELL_HEIGHT / 2, 0);

    public static Vector3 TransCellCenterToWorldCoord(PointI cell) => TransCellToWorldCoord(CenterOf(cell));

    public static PointF CenterOf(PointI cell) => new(cell.x + 0.5f, cell.y + 0.5f);

    /// <summary>Converts a place in the world to one on the grid. An axis on which it lies beyond the far edge gives -1.</summary>
    public static PointF TransWorldToCellCoord(Vector3 world, PointI size)
    {
        var x = world.Y / CELL_HEIGHT + world.X / CELL_WIDTH;
        var y = world.Y / CELL_HEIGHT - world.X / CELL_WIDTH;
        return new(x < size.x ? x : -1, y < size.y ? y : -1);
    }

    public PointF TransWorldToCellCoord(Vector3 world) => TransWorldToCellCoord(world, Cells.Size);

    public PointI TransWorldToCellBaseCoord(Vector3 world) => new(TransWorldToCellCoord(world));

    /// <summary>Sets up an empty grid of free cells, and removes all portals.</summary>
    public void Initialize(PointI size)
    {
        floorDrawOrder.Clear();
        underPropDrawOrder.Clear();
        propDrawOrder.Clear();
        Cells.SetSize(size);
        Cells.FillNew<Cell>();
        new TownPortalModule.RemoveAllPortalCall().Dispatch();
    }

    /// <summary>Whether characters can walk on a cell; false outside the grid.</summary>
    public bool IsMovable(PointI cell) => Cells.IsInside(cell) && Cells[cell]!.IsMovable;

    public void InitializeMovableState()
    {
        foreach (var cell in Cells.RawList) cell!.IsMovable = true;
    }

    /// <summary>Blocks the cells under the props that are shown, and frees all others. Floors never block.</summary>
    public void UpdateMovableState()
    {
        InitializeMovableState();
        foreach (var info in underPropDrawOrder.Concat(propDrawOrder))
            if (info.Type == TownObjectType.Sprite && info.SceneNode.ActiveSelf && info.SceneNode.GetComponent<Prop>() is { IsMovable: false } prop)
                Block(prop.Bottom, prop.Size);
    }

    /// <summary>Returns a free cell on which nobody stands and to which nobody walks; (-1, -1) when none is found.</summary>
    /// <param name="walker">The character who must be able to walk there, as others may stand in the way; null for any free cell.</param>
    public PointI GetRandomMovablePosition(Character? walker = null)
    {
        if (Cells.Count == 0 || GameSystem.FindModule<CharacterViewModule>() is not { } people) return PointI.MinusOne;
        var reached = walker == null ? null : SearchFor(walker).FindReachable(walker.CellPosition);
        for (var i = 0; i < RANDOM_POSITION_MAX_TRY_COUNT; i++)
        {
            var cell = new PointI(EngineRandom.ForLooks.Range(0, Cells.Width), EngineRandom.ForLooks.Range(0, Cells.Height));
            if (reached?.Contains(cell) == false) continue;
            if (IsMovable(cell) && people.FindCharacterByCellPosition(cell) == null && people.FindCharacterByCellMoveDestination(cell) == null)
                return cell;
        }
        return PointI.MinusOne;
    }

    /// <summary>Returns the points where a character turns on its way around props and others. Empty if it stays where it is.</summary>
    public List<PointF> CalcMovePath(Character target, PointF destination)
    {
        if (target.Position.Approximately(destination)) return [];
        if (target.CellPosition == new PointI(destination)) return [destination];
        var path = SearchFor(target).Find(target.Position, destination);
        if (path.Count == 0) EngineConsole.Warning("목적지까지 이동할 수 있는 경로가 없습니다.");
        return path;
    }

    /// <summary>Creates a search around props and other characters. Those who walk count as standing at their destinations.</summary>
    PathSearch SearchFor(Character walker)
    {
        var taken = (GameSystem.FindModule<CharacterViewModule>()?.GetCharacters() ?? [])
            .Where(other => other != walker)
            .Select(other => other.CellMoveDestination != PointI.MinusOne ? other.CellMoveDestination : other.CellPosition)
            .ToHashSet();
        return new(cell => IsMovable(cell) && !taken.Contains(cell));
    }

    void Block(PointI bottom, PointI size)
    {
        for (var y = Math.Max(bottom.y, 0); y < Math.Min(bottom.y + size.y, Cells.Height); y++)
            for (var x = Math.Max(bottom.x, 0); x < Math.Min(bottom.x + size.x, Cells.Width); x++)
                Cells[x, y]!.IsMovable = false;
    }
}
