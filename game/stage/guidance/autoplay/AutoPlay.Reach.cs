namespace Varnok;

// The part of the automatic player that predicts which cells bombs would hit, without the bombs that those set off.
public partial class AutoPlay
{
    const int BUTTERFLIES_OF_A_PAIR = 3;

    /// <summary>The assumed distance from the first to the second explosion when two round bombs are combined.</summary>
    static readonly PointI secondBlast = new(0, -5);

    static readonly PointI[] homingReach = [PointI.Zero, .. Coordinates.Sides];
    static readonly PointI[] squareReach = [.. Square(radius: 1)];
    static readonly PointI[] roundReach = [.. Square(radius: 2).Where(offset => Math.Abs(offset.x * offset.y) < 4)];

    readonly ButterflyControlTower.TargetQuery qry = new();
    readonly HashSet<PointI> reached = [];
    readonly List<PointI> lockedCells = [];

    /// <summary>Returns the cells that a bomb would hit. The list is only valid until the next call.</summary>
    /// <param name="otherCell">The cell to which the bomb is swapped; null when it goes off in its place.</param>
    public IReadOnlyList<PointI> GetHitTargetCells(BombType bombType, PointI bombCell, PointI? otherCell)
    {
        ClearParameters();
        AddReach(bombType, bombCell, otherCell, log: false);
        return targetCells;
    }

    /// <summary>Returns the cells that two bombs would hit when one is swapped onto the other, which lies in the given cell.</summary>
    public IReadOnlyList<PointI> GetBombCombineTargetCells(BombType moved, BombType other, PointI otherCell)
    {
        ClearParameters();
        AddCombinedReach(moved, other, otherCell, log: false);
        return targetCells;
    }

    static IEnumerable<PointI> Square(int radius) =>
        from y in Enumerable.Range(-radius, 2 * radius + 1) from x in Enumerable.Range(-radius, 2 * radius + 1) select new PointI(x, y);

    static void Say(bool log, string word)
    {
        if (log) EngineConsole.Info(word);
    }

    void AddReach(BombType bombType, PointI bombCell, PointI? otherCell = null, bool log = false)
    {
        var centre = otherCell ?? bombCell;
        switch (bombType)
        {
            case BombType.Homing:
                Say(log, "유도");
                AddAround(centre, homingReach);
                if (FindTarget() is { } target) Add(target);
                break;
            case BombType.Horizontal:
                Say(log, "가로");
                for (var x = 0; x < stageData.Size.x; x++) Add(new(x, centre.y));
                break;
            case BombType.Vertical:
                Say(log, "세로");
                for (var y = 0; y < stageData.Size.y; y++) Add(new(centre.x, y));
                break;
            case BombType.Round:
                Say(log, "폭탄");
                AddAround(centre, roundReach);
                break;
            case BombType.Cube:
                Say(log, "미러볼");
                if (grid.GetTile(centre) is not ColorTile color) break;
                foreach (var cell in grid.ActiveCells)
                    if (grid.GetTile(cell)?.IsSameKindOfTarget(color) == true)
                        Add(cell);
                break;
        }
    }

    void AddCombinedReach(BombType moved, BombType other, PointI centre, bool log)
    {
        if (Both(BombType.Cube))
        {
            Say(log, "미러 미러");
            foreach (var cell in grid.ActiveCells)
                if (grid.GetTile(cell) != null)
                    Add(cell);
        }
        else if (Either(BombType.Cube))
        {
            Say(log, "미러 한개");
            AddFromCommonestColor(Either(BombType.Homing) ? BombType.Homing : Either(BombType.Round) ? BombType.Round : BombType.Horizontal);
        }
        else if (Both(BombType.Homing))
        {
            Say(log, "호밍 호밍");
            AddAround(centre, squareReach);
            AddSwarmTargets();
        }
        else if (Either(BombType.Homing))
        {
            Say(log, "호밍 한개");
            AddAround(centre, homingReach);
            if (FindTarget() is { } target) AddReach(moved == BombType.Homing ? other : moved, target);
        }
        else if (Both(BombType.Round))
        {
            Say(log, "폭탄 폭탄");
            AddAround(centre, roundReach);
            AddAround(centre + secondBlast, roundReach);
        }
        else if (Either(BombType.Round))
        {
            Say(log, "폭탄 한개");
            for (var i = -1; i <= 1; i++) AddCross(centre + new PointI(i, i));
        }
        else
        {
            Say(log, "십자");
            AddAround(centre, squareReach);
            AddCross(centre);
        }

        bool Both(BombType type) => moved == type && other == type;
        bool Either(BombType type) => moved == type || other == type;
    }

    void AddFromCommonestColor(BombType bombType)
    {
        // Of equally common colours, the last one is taken.
        var commonest = EntitySystem.GetSnapshotList<ColorTile>().GroupBy(tile => tile.TileColor).Reverse().MaxBy(group => group.Count());
        foreach (var tile in commonest ?? Enumerable.Empty<ColorTile>())
            if (tile.IsActive() && !grid.IsLocked(tile.Cell, this))
                AddReach(bombType, tile.Cell);
    }

    /// <summary>Adds the targets of several butterflies. Each target is locked, so that the next search finds another one.</summary>
    void AddSwarmTargets()
    {
        while (lockedCells.Count < BUTTERFLIES_OF_A_PAIR && FindTarget() is { } target)
        {
            Add(target);
            grid.Lock(target, this, silently: true);
            lockedCells.Add(target);
        }
        grid.Unlock(lockedCells, this, silently: true);
        lockedCells.Clear();
    }

    PointI? FindTarget() => qry.Query() ? qry.TargetCell : null;

    void AddCross(PointI centre)
    {
        AddReach(BombType.Horizontal, centre);
        AddReach(BombType.Vertical, centre);
    }

    void AddAround(PointI centre, PointI[] offsets)
    {
        foreach (var offset in offsets) Add(centre + offset);
    }

    void Add(PointI cell)
    {
        if (grid.IsActive(cell) && reached.Add(cell)) targetCells.Add(cell);
    }
}
