namespace Varnok;

/// <summary>Makes a summoned piece. A class of pieces that can be summoned marks such a method with <c>[Makes(SummonType.…)]</c>.</summary>
delegate Tile SummonMaker(SummonElement element);

/// <summary>Brings pieces onto the board during the game: knows where each kind may appear, chooses cells and places them.</summary>
public class SummonModule : Module
{
    readonly List<SummonElement> elements = [];
    readonly List<PointI> cells = [];

    [Injection] readonly Grid grid = null!;
    [Injection] readonly CoffeeChecker coffeeChecker = null!;

    public class CheckQuery : QueryBase
    {
        public SummonElement Element = null!;
        public PointI Cell;
        public bool Result;
    }

    public class SummonQuery : QueryBase
    {
        public SummonElement Element = null!;
        public PointI Cell;
        public EntityBase OrderEntity = null!;
        public Tile? Tile;
    }

    public class SelectQuery : QueryBase
    {
        public SummonGroup Group = null!;
        public readonly List<SummonTarget> Targets = [];
    }

    public bool IsSummonable(SummonType type, PointI cell)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan((uint)type, (uint)SummonType.GiftBoxMagenta, nameof(type));
        var tile = grid.GetTile(cell);
        if (!grid.IsActive(cell) || tile is { CurrentState: Tile.State.Destroying or Tile.State.Exiling }) return false;
        // Under an overlay, a bomb that waits for its second blast would never get it, and the board would never rest.
        if (type is SummonType.Pin or SummonType.Ice) return tile is ColorTile or BombTile { IsUsed: false };
        return tile is null or ColorTile && (!type.IsGiftBox() || IsIsolatedColor(cell, type.ToTileColor()));
    }

    /// <summary>Whether no neighbour of the cell has this colour.</summary>
    public bool IsIsolatedColor(PointI cell, TileColor color)
    {
        var probe = EntityPool<ColorTile>.SpawnSetup(color)!;
        var isIsolated = !IsSameKindOfTarget(cell.NextTop, probe) && !IsSameKindOfTarget(cell.NextBottom, probe)
            && !IsSameKindOfTarget(cell.NextLeft, probe) && !IsSameKindOfTarget(cell.NextRight, probe);
        probe.Cleanup();
        return isIsolated;
    }

    public bool IsSameKindOfTarget(PointI cell, Tile targetTile) => grid.GetTile(cell)?.IsSameKindOfTarget(targetTile) == true;

    /// <summary>Places the piece and returns it; null when somebody else holds the cell, and for coffee.</summary>
    public Tile? Summon(SummonElement element, PointI cell, EntityBase orderEntity)
    {
        if (grid.IsLocked(cell, orderEntity)) return null;
        grid.Lock(cell, orderEntity);
        var tile = element.Type is SummonType.Pin or SummonType.Ice ? Cover(element, cell) : Replace(element, cell, orderEntity);
        tile?.Deploy(cell);
        grid.Unlock(cell, orderEntity);
        return tile;
    }

    Tile Cover(SummonElement element, PointI cell)
    {
        var content = grid.GetTile(cell);
        // Taking the piece off the grid tells those who count pieces; it is counted again together with the overlay.
        content?.Isolate();
        content?.Place(cell);
        var overlay = element.Type == SummonType.Pin ? OverlayTileType.Pin : OverlayTileType.Ice;
        return Makers<OverlayTileType, OverlayMaker>.Find(overlay)!(element.Level, content);
    }

    Tile? Replace(SummonElement element, PointI cell, EntityBase orderEntity)
    {
        if (grid.GetTile(cell)?.Exile(orderEntity, Tile.DestroyAnimation.None) == false) return null;
        if (element.Type == SummonType.Coffee)
        {
            coffeeChecker.AddCoffee(cell);
            return null;
        }
        if (element.Type.ToBombType() is not BombType.None and var bombType) return BombTile.Spawn(bombType);
        var make = Makers<SummonType, SummonMaker>.Find(element.Type) ?? throw new NotSupportedException($"Nothing makes a {element.Type}");
        return make(element);
    }

    [Handler]
    bool Handler(CheckQuery query)
    {
        query.Result = IsSummonable(query.Element.Type, query.Cell);
        return true;
    }

    [Handler]
    bool Handler(SummonQuery query)
    {
        query.Tile = IsSummonable(query.Element.Type, query.Cell) ? Summon(query.Element, query.Cell, query.OrderEntity) : null;
        return true;
    }

    [Handler]
    bool Handler(SelectQuery query)
    {
        query.Targets.Clear();
        elements.CopyFrom(query.Group.Elements);
        cells.CopyFrom(query.Group.Cells.Where(cell => grid.IsInside(cell) && !grid.IsLocked(cell))).Shuffle();
        foreach (var cell in cells)
        {
            if (query.Targets.Count >= query.Group.Count) break;
            elements.Shuffle();
            if (elements.Find(element => element.Check(cell)) is { } fitting) query.Targets.Add(new(fitting, cell));
        }
        return true;
    }
}
