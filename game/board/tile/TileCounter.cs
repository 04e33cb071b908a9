namespace Varnok;

/// <summary>
/// Counts the coloured pieces and bombs of the current scene, and picks colours by these counts. Pieces that are visible inside an
/// overlay count; pieces under a muffler don't, since nothing can hit them.
/// </summary>
public partial class TileCounter : ResettableEntity
{
    static readonly Comparison<ColorCountItem> byCount = (a, b) => b.Count.CompareTo(a.Count);

    readonly Recalculated recalculatedMsg = new();
    readonly ColorCountChanged colorCountChangedMsg = new();
    readonly BombCountChanged bombCountChangedMsg = new();

    // The same items twice: indexed by colour, and sorted with the most frequent first.
    readonly List<ColorCountItem> colorCounts = [];
    readonly List<ColorCountItem> colorCountList = [];

    [Injection] readonly StageData stageData = null!;
    [Injection] readonly Grid grid = null!;
    [PostInjection] readonly Muffler? muffler;
    bool isRecalculating;

    public class Recalculated : MessageBase;

    public class ColorCountChanged : MessageBase
    {
        public TileColor Color;
        public int PrevCount, Count;
    }

    public class BombCountChanged : MessageBase
    {
        public int PrevBombCount, BombCount;
    }

    public class ColorCountItem
    {
        public TileColor Color;
        public int Count;
    }

    public int BombCount { get; private set; }

    /// <summary>The number of pieces of this colour; 0 for a colour that the stage doesn't use.</summary>
    public int this[TileColor color] => (int)color < colorCounts.Count ? colorCounts[(int)color].Count : 0;

    public int GetCount(TileColor color) => this[color];

    /// <summary>Returns the colour at this rank; the most frequent has index 0.</summary>
    public TileColor GetColor(int index) => colorCountList[index].Color;

    public void InitCounter()
    {
        colorCounts.Clear();
        colorCountList.Clear();
        for (var i = 0; i < stageData.UsableColorCount; i++) colorCounts.Add(new() { Color = (TileColor)i });
        colorCountList.AddRange(colorCounts);
    }

    public void Recalculate()
    {
        isRecalculating = true;
        foreach (var item in colorCounts) item.Count = 0;
        BombCount = 0;
        foreach (var cell in grid.ActiveCells)
            if (IsCounted(cell) && grid.GetTile(cell, allowNotActive: true) is { } tile)
                Count(tile, 1);
        isRecalculating = false;
        recalculatedMsg.Dispatch();
    }

    /// <summary>For tests: counts everything again and returns whether the running counts were wrong.</summary>
    public bool IsStale()
    {
        var known = Numbers();
        Recalculate();
        return !known.SequenceEqual(Numbers());

        int[] Numbers() => [BombCount, .. colorCounts.Select(item => item.Count)];
    }

    protected override bool OnSetup()
    {
        InitCounter();
        Recalculate();
        return true;
    }

    protected override void OnCleanup()
    {
        colorCounts.Clear();
        colorCountList.Clear();
        BombCount = 0;
    }

    bool IsCounted(PointI cell) => grid.IsInsideActiveArea(cell) && muffler?.IsMufflerCell(cell) != true;

    void Count(Tile tile, int delta)
    {
        var counted = tile is ContainableOverlayTile overlay ? overlay.GetContainTile(true, false) : tile;
        if (counted is ColorTile { TileColor: var color } && (int)color < colorCounts.Count) CountColor(colorCounts[(int)color], delta);
        else if (counted is BombTile) CountBomb(delta);
    }

    void CountColor(ColorCountItem item, int delta)
    {
        var before = item.Count;
        item.Count = Math.Max(0, before + delta);
        SortIn(item);
        if (isRecalculating) return;
        (colorCountChangedMsg.Color, colorCountChangedMsg.PrevCount, colorCountChangedMsg.Count) = (item.Color, before, item.Count);
        colorCountChangedMsg.Dispatch();
    }

    void CountBomb(int delta)
    {
        bombCountChangedMsg.PrevBombCount = BombCount;
        bombCountChangedMsg.BombCount = BombCount += delta;
        if (!isRecalculating) bombCountChangedMsg.Dispatch();
    }

    /// <summary>Moves the item to its place by count, in a list whose others are sorted. Among equal counts the order stays.</summary>
    void SortIn(ColorCountItem item)
    {
        var i = colorCountList.IndexOf(item);
        for (; i > 0 && byCount(colorCountList[i - 1], item) > 0; i--) colorCountList[i] = colorCountList[i - 1];
        for (; i < colorCountList.Count - 1 && byCount(item, colorCountList[i + 1]) > 0; i++) colorCountList[i] = colorCountList[i + 1];
        colorCountList[i] = item;
    }

    [Handler]
    void Handler(Tile.Deployed msg)
    {
        if (IsCounted(msg.Cell)) Count(msg.Tile, 1);
    }

    /// <summary>Updates the counts when a piece falls into or out of the counted cells: those of the scene, without mufflers.</summary>
    [Handler]
    void Handler(Tile.BeginDrop msg)
    {
        var (wasCounted, isCounted) = (IsCounted(msg.FromCell), IsCounted(msg.Cell));
        if (wasCounted != isCounted) Count(msg.Tile, isCounted ? 1 : -1);
    }

    [Handler]
    void Handler(Tile.Destroyed msg)
    {
        if (!msg.StillAlive) CountOut(msg);
    }

    /// <summary>Counts the piece that appears from under a muffler. A full recount would also count the piece being destroyed.</summary>
    [Handler]
    void Handler(Muffler.Destroyed msg)
    {
        if (IsCounted(msg.Cell) && grid.GetTile(msg.Cell, allowNotActive: true) is { } tile) Count(tile, 1);
    }

    [Handler] void Handler(Tile.Exiled msg) => CountOut(msg);
    [Handler] void Handler(Tile.Isolated msg) => CountOut(msg);
    [Handler] void Handler(Grid.ActiveAreaChanged msg) => Recalculate();

    [Handler]
    void Handler(StageData.UsableColorChanged msg)
    {
        InitCounter();
        Recalculate();
    }

    void CountOut(Tile.TileMessageBase msg)
    {
        if (IsCounted(msg.Cell)) Count(msg.Tile, -1);
    }
}
