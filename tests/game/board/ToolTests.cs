/*
 * Checks the player's tools on boards where, thanks to floating cells, nothing falls and the
 * drawing shows exactly what was cleared. The tests build a TextBoard first, then register an
 * ItemModule through AddItems and use a tool on a cell. The results are read from the settled
 * drawing, the move counter or the bombs that exist.
 */
namespace Varnok.Tests;

public sealed class ToolTests
{
    /// <summary>A board on which no neighbours have the same colour.</summary>
    const string PLAIN = "RGYBCM/YBCMRG/CMRGYB/RGYBCM/YBCMRG";
    const string FLOATING = "....../....../....../....../......";

    /// <summary>
    /// Used on (2, 2), the eraser takes one cell, the scissors take row 2 and column 2, and the
    /// hammer takes five by five cells without the corners.
    /// </summary>
    [Theory]
    [InlineData(ItemType.Eraser, PLAIN, "RGYBCM/YBCMRG/CM.GYB/RGYBCM/YBCMRG")]
    [InlineData(ItemType.Scissors, PLAIN, "RG.BCM/YB.MRG/....../RG.BCM/YB.MRG")]
    [InlineData(ItemType.Hammer, PLAIN, "R...CM/.....G/.....B/.....M/Y...RG")]
    // Bombs that a tool hits go off, and the scissors also cut behind holes.
    [InlineData(ItemType.Eraser, "RGYBCM/YBCMRG/CMhGYB/RGYBCM/YBCMRG", "RGYBCM/YBCMRG/....../RGYBCM/YBCMRG")]
    [InlineData(ItemType.Scissors, "RGYBCM/YB#MRG/CMR#Yv/RGYBCM/YBCMRG", "RG.BC./YB#MR./...#../RG.BC./YB.MR.")]
    [InlineData(ItemType.Hammer, "RGYBCM/YBCMRG/CMRGvB/RGYBCM/YBCMRG", "R....M/.....G/.....B/.....M/Y....G")]
    // A tool can't be used on an empty cell.
    [InlineData(ItemType.Hammer, "RGYBCM/YBCMRG/CM.GYB/RGYBCM/YBCMRG", "RGYBCM/YBCMRG/CM.GYB/RGYBCM/YBCMRG")]
    public void A_tool_clears_its_cells_and_costs_no_move(ItemType tool, string before, string after)
    {
        using var board = new TextBoard(before, gravity: FLOATING);
        AddItems().Use(tool, new(2, 2));
        Assert.Equal((after, 0), (board.Settle().Drawing, board.Stage.ActionCount));
    }

    [Fact]
    public void A_second_tool_waits_for_the_first()
    {
        using var board = new TextBoard(PLAIN, gravity: FLOATING);
        var items = AddItems();
        items.Use(ItemType.Eraser, new(0, 0));
        items.Use(ItemType.Eraser, new(1, 0));
        board.Settle();
        items.Use(ItemType.Eraser, new(2, 0));
        // The second use came too early and is dropped, not kept for later: G is still in column
        // 1, while columns 0 and 2 are empty.
        Assert.StartsWith(".G.BCM", board.Settle().Drawing);
    }

    [Fact]
    public void An_eraser_is_not_wasted_on_a_cell_that_a_match_holds()
    {
        using var board = new TextBoard("RRGR", gravity: "....");
        // The swipe makes R R R in columns 0 to 2, and the match locks them before they vanish.
        board.Swipe("3 0 <").RunUntil(() => board.Grid.IsLocked(new(0, 0)));
        AddItems().Use(ItemType.Eraser, new(0, 0));
        Assert.False(EntitySystem.IsExist<EraserBomb>());
    }

    /// <summary>
    /// The expected times are 0.985 seconds for the cut and 0.44 for the rocket, measured from the
    /// first sweeping bomb to the one in column 10.
    /// </summary>
    [Theory]
    [InlineData(true, 0.16f + 11 * 0.075f)]
    [InlineData(false, 0.08f + 10 * 0.036f)]
    public void A_cut_and_a_rocket_keep_pace_with_their_effects(bool isCut, float seconds)
    {
        using var board = new TextBoard("hGYBCMRGYBC", gravity: "...........");
        if (isCut) AddItems().Use(ItemType.Scissors, new(0, 0));
        else board.DoubleTap(0, 0);
        board.RunUntil(EntitySystem.IsExist<SweepingBomb>);
        var start = Time.Now;
        board.RunUntil(() => EntitySystem.GetSnapshotList<SweepingBomb>().Exists(bomb => bomb.Cell.x == 10));
        Assert.Equal(seconds, Time.Now - start, tolerance: 0.04f);
    }

    /// <summary>
    /// Call it after the board is made, because the board's constructor initializes the GameSystem
    /// in which the module is registered.
    /// </summary>
    static ItemModule AddItems()
    {
        var items = new ItemModule();
        GameSystem.RegisterModule(items, null, ModulePriority.Default);
        return items;
    }
}
