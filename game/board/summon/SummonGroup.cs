namespace Varnok;

/// <summary>Pieces that something on the board, such as a magician's hat, brings into play, with the cells where they may appear.</summary>
public class SummonGroup
{
    static readonly SummonModule.SelectQuery selectQuery = new();

    /// <summary>The kinds to choose from; each may be chosen several times.</summary>
    public List<SummonElement> Elements = [];

    /// <summary>The cells where pieces may appear.</summary>
    public List<PointI> Cells = [];
    public int Count;

    /// <summary>Chooses cells at random, each with a kind that fits there. The next call overwrites the list.</summary>
    public List<SummonTarget> Select()
    {
        selectQuery.Group = this;
        if (selectQuery.Query()) return selectQuery.Targets;
        EngineConsole.Error("SelectQuery가 처리되지 않았습니다.");
        return [];
    }
}

/// <summary>One kind of piece that can be summoned.</summary>
public class SummonElement
{
    static readonly SummonModule.CheckQuery checkQuery = new();
    static readonly SummonModule.SummonQuery summonQuery = new();

    public SummonType Type;
    public int Level;

    /// <summary>Whether this kind may appear on the cell now.</summary>
    public bool Check(PointI cell)
    {
        checkQuery.Element = this;
        checkQuery.Cell = cell;
        return Ask(checkQuery) && checkQuery.Result;
    }

    /// <summary>Places the piece and returns it; null when it doesn't fit, and for coffee, which isn't a piece.</summary>
    public Tile? Summon(PointI cell, EntityBase orderEntity)
    {
        summonQuery.Element = this;
        summonQuery.Cell = cell;
        summonQuery.OrderEntity = orderEntity;
        return Ask(summonQuery) ? summonQuery.Tile : null;
    }

    bool Ask(QueryBase query)
    {
        if (query.Query()) return true;
        EngineConsole.Error($"{query.GetType().Name}가 처리되지 않았습니다. 요청된 Query = Type:{Type}, Level:{Level}");
        return false;
    }
}

/// <summary>A chosen cell and the kind of piece that will appear there.</summary>
public readonly record struct SummonTarget(SummonElement Element, PointI Cell)
{
    public Tile? Summon(EntityBase orderEntity) => Element.Summon(Cell, orderEntity);
}
