namespace Varnok;

/// <summary>Puts the three puddings of a destroyed tray onto the board; where there is no room, onto the tray's own cells.</summary>
public class PuddingBundleBomb : SummoningBomb, IPoolableEntity<PointI, List<PointI>>
{
    const int PUDDING_COUNT = PuddingBundleTile.PUDDING_COUNT;

    static readonly SummonElement pudding = new() { Type = SummonType.Pudding, Level = 1 };

    readonly List<PointI> bundleCells = [];

    /// <param name="cells">All cells that the tray covers.</param>
    public bool Setup(PointI cell, List<PointI> cells)
    {
        BeginSetup();
        bundleCells.CopyFrom(cells);
        return EndSetup(cell, sound: null);
    }

    protected override void OnBeforeExecute()
    {
        var resting = EntitySystem.GetSnapshotList<ColorTile>().Where(tile => tile.IsKindOfIdleState()).Select(tile => tile.Cell);
        AddTargets(new() { Elements = [pudding], Count = PUDDING_COUNT, Cells = [.. resting, .. Grid.ActiveCells.Where(Grid.IsEmpty)] });
        foreach (var cell in bundleCells)
        {
            Lock(cell);
            if (Targets.Count < PUDDING_COUNT) Targets.Add(new(pudding, cell));
        }
    }
}
