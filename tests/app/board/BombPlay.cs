namespace Tessaly.Tests;

/// <summary>Helpers that put pieces on a real stage, set them off and wait for the results.</summary>
static class BombPlay
{
    const int LONGEST_WAIT = 60 * 60;

    public static Tile? Summon(this StageDomain domain, SummonType type, PointI cell, int level = 1) =>
        new SummonElement { Type = type, Level = level }.Summon(cell, domain.Judge);

    /// <summary>Puts a bomb on the board, and a second one to its right if given, and swipes the first to the right.</summary>
    public static void SetOff(this StageDomain domain, PointI cell, SummonType bomb, SummonType? partner)
    {
        Assert.NotNull(domain.Summon(bomb, cell));
        if (partner != null) Assert.NotNull(domain.Summon(partner.Value, cell.NextRight));
        new StageInputModule.Swipe { TargetCell = cell, OtherCell = cell.NextRight }.Dispatch();
    }

    public static void RunUntil(this RunningStage running, Func<bool> isReached)
    {
        for (var frame = 0; !isReached(); frame++)
        {
            Assert.True(frame < LONGEST_WAIT, "Waited in vain");
            running.Frames(1);
        }
    }

    public static List<PointI> CellsOf(this Grid grid, TileColor color) =>
        grid.ActiveCells.FindAll(cell => grid.GetTile<ColorTile>(cell)?.TileColor == color);
}
