namespace Varnok;

/// <summary>
/// Decides where pieces fall. A piece falls straight when it can, and slides aside only into a cell that no piece will reach by falling
/// straight. For this, it keeps track of the cells through which pieces still come.
/// </summary>
public class Gravity : ResettableEntity
{
    readonly HashSet<PointI> spawnCells = [];
    readonly Dictionary<PointI, Portal> portals = [];
    readonly List<GravityInfo> queue = [];

    [Injection] readonly StageData stageData = null!;
    [Injection] readonly Grid grid = null!;

    // Indexed by row and column; null where the stage has no cell.
    GravityInfo?[] gravityInfos = [];
    PointI size;

    /// <summary>The falling direction at a cell, and whether pieces still come through it.</summary>
    public class GravityInfo(PointI pos, PointI dir)
    {
        // The step to the left, as seen by the falling piece.
        readonly PointI side = dir.x != 0 ? new(0, -dir.x) : new(dir.y, 0);

        /// <summary>One bit for each neighbour from which pieces still come into this cell, straight or aslant.</summary>
        internal int ActivatedTops;

        /// <summary>Whether pieces still come through this cell: from a generator, a portal or a piece above that can fall.</summary>
        public bool Activated { get; internal set; }
        public PointI Pos => pos;
        public PointI Next => pos + dir;
        public PointI Left => pos + side;
        public PointI Right => pos - side;
        public PointI NextLeft => Next + side;
        public PointI NextRight => Next - side;

        /// <summary>Whether pieces in the upper neighbour fall straight into this cell.</summary>
        public bool FromTop { get; internal set; }
        public bool FromLeft { get; internal set; }
        public bool FromRight { get; internal set; }
        public bool FromBottom { get; internal set; }
    }

    /// <summary>Returns where a piece on the cell falls next; the cell itself when it stays.</summary>
    public PointI GetNextCell(PointI pos)
    {
        if (Find(pos) is not { } info) return pos;
        if (IsFree(info.Next)) return info.Next;
        if (IsFree(info.NextLeft) && IsSideBlockFixedOrBlocked(info.NextLeft)) return info.NextLeft;
        if (IsFree(info.NextRight) && IsSideBlockFixedOrBlocked(info.NextRight)) return info.NextRight;
        return pos;
    }

    /// <param name="pos">Must be a cell of the stage.</param>
    public PointI GetGravityDir(PointI pos) => GetGravityInfo(pos).Next - pos;

    /// <param name="pos">Must be a cell of the stage.</param>
    public GravityInfo GetGravityInfo(PointI pos) => Find(pos) ?? throw new ArgumentOutOfRangeException(nameof(pos), pos, "Not a cell of the stage");

    /// <summary>Whether no piece will fall straight into the cell, so that one may slide in from the side.</summary>
    public bool IsSideBlockFixedOrBlocked(PointI pos) => Find(pos) is { } info
        && !(info.FromTop && IsActivated(pos.NextTop)) && !(info.FromLeft && IsActivated(pos.NextLeft))
        && !(info.FromRight && IsActivated(pos.NextRight)) && !(info.FromBottom && IsActivated(pos.NextBottom));

    /// <summary>Finds out again whether pieces still come through the cell, and passes a change on to the cells below it.</summary>
    public void UpdateCell(PointI pos)
    {
        queue.Clear();
        Enqueue(pos);
        for (var i = 0; i < queue.Count; i++)
        {
            var info = queue[i];
            var activated = ShouldBeActivated(info);
            if (activated == info.Activated) continue;
            info.Activated = activated;
            PassOn(info, info.Next);
            PassOn(info, info.NextLeft);
            PassOn(info, info.NextRight);
        }
    }

    /// <summary>For tests: finds a cell whose <see cref="GravityInfo.Activated"/> is outdated; null when all are right.</summary>
    public PointI? FindStaleCell()
    {
        foreach (var info in gravityInfos)
            if (info != null && info.Activated != ShouldBeActivated(info))
                return info.Pos;
        return null;
    }

    protected override bool OnSetup()
    {
        size = stageData.Size;
        gravityInfos = new GravityInfo?[size.x * size.y];
        foreach (var cell in stageData.Cells) gravityInfos[cell.y * size.x + cell.x] = new(cell, GetDirection(cell));
        foreach (var cell in stageData.Cells)
        {
            var info = GetGravityInfo(cell);
            info.FromTop = Find(cell.NextTop)?.Next == cell;
            info.FromLeft = Find(cell.NextLeft)?.Next == cell;
            info.FromRight = Find(cell.NextRight)?.Next == cell;
            info.FromBottom = Find(cell.NextBottom)?.Next == cell;
        }
        return true;
    }

    protected override void OnCleanup()
    {
        gravityInfos = [];
        size = PointI.Zero;
        spawnCells.Clear();
        portals.Clear();
    }

    static int BitOf(PointI offset) => 1 << (offset.x + 1 + (offset.y + 1) * 3);

    PointI GetDirection(PointI cell)
    {
        var gravity = stageData.GetGravity(cell);
        if (gravity.x == 0 || gravity.y == 0) return new(Math.Sign(gravity.x), Math.Sign(gravity.y));
        EngineConsole.Error($"Invalid gravity direction.. (pos:{cell}, gravityDir:{gravity})");
        return PointI.Bottom;
    }

    GravityInfo? Find(PointI pos) => (uint)pos.x < (uint)size.x && (uint)pos.y < (uint)size.y ? gravityInfos[pos.y * size.x + pos.x] : null;

    bool IsActivated(PointI pos) => Find(pos) is { Activated: true };

    bool IsFree(PointI pos) => Find(pos) != null && grid.IsEmpty(pos) && !grid.IsLocked(pos);

    void Enqueue(PointI pos)
    {
        if (Find(pos) is { } info) queue.Add(info);
    }

    void PassOn(GravityInfo from, PointI to)
    {
        if (Find(to) is not { } info) return;
        var bit = BitOf(from.Pos - to);
        info.ActivatedTops = from.Activated ? info.ActivatedTops | bit : info.ActivatedTops & ~bit;
        queue.Add(info);
    }

    bool ShouldBeActivated(GravityInfo info)
    {
        var isSupplied = grid.GetTile(info.Pos, allowNotActive: true) is { } tile ? tile.IsDroppable()
            : info.ActivatedTops != 0 || spawnCells.Contains(info.Pos) || portals.TryGetValue(info.Pos, out var portal) && portal.IsContainDroppableTile();
        return isSupplied && !IsHeldByBomb(info.Pos);
    }

    /// <summary>Whether a butterfly or cube holds the cell. These take long, so the pieces beside it needn't wait for them.</summary>
    bool IsHeldByBomb(PointI pos)
    {
        foreach (var entity in grid.GetLockedEntities(pos))
            if (entity is Bomb { HoldsBackSupply: true })
                return true;
        return false;
    }

    [Handler]
    void Handler(Generator.Setuped msg)
    {
        spawnCells.Add(msg.Generator.Cell);
        UpdateCell(msg.Generator.Cell);
    }

    [Handler]
    void Handler(Portal.Setuped msg)
    {
        portals[msg.Portal.Info.Out] = msg.Portal;
        UpdateCell(msg.Portal.Info.Out);
    }

    [Handler] void Handler(Grid.Occupied msg) => UpdateCell(msg.Cell);
    [Handler] void Handler(Grid.Unoccupied msg) => UpdateCell(msg.Cell);

    [Handler]
    void Handler(Grid.Locked msg)
    {
        foreach (var cell in msg.Cells) UpdateCell(cell);
    }

    [Handler]
    void Handler(Grid.Unlocked msg)
    {
        foreach (var cell in msg.Cells) UpdateCell(cell);
    }

    [Handler]
    void Handler(Judge.Swapped msg)
    {
        UpdateCell(msg.From);
        UpdateCell(msg.To);
    }
}
