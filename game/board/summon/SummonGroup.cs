namespace Varnok;

/// <summary>Pieces that something on the board brings into play.</summary>
public class SummonGroup
{
    static readonly SummonModule.SelectQuery selectQuery = new();

    /// <summary>The kinds to choose from; one may be chosen several times.</summary>
    public List<SummonElement> Elements = [];

    /// <summary>Where they may appear.</summary>
    public List<PointI> Cells = [];
    public int Count;

    /// <summary>Chooses cells, each with a kind that fits there. The next choice overwrites the list.</summary>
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

    /// <summary>Whether the kind may go on that cell now.</summary>
    public bool Check(PointI cell)
    {
        checkQuery.Element = this;
        checkQuery.Cell = cell;
        return Ask(checkQuery) && checkQuery.Result;
    }

    /// <summary>The piece that was placed; none where it doesn't fit, and for coffee, which is no piece.</summary>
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

/// <summary>A chosen cell with what is to appear there.</summary>
public readonly record struct SummonTarget(SummonElement Element, PointI Cell)
{
    public Tile? Summon(EntityBase orderEntity) => Element.Summon(Cell, orderEntity);
}
