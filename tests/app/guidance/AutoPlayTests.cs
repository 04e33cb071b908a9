/*
 * Compares what AutoPlay foresees with boards written as text. For single bombs the foreseen cells
 * are checked against those a real move destroys, which Hits collects from the stage's messages;
 * combined bombs, weights and chosen moves are checked against fixed values. DrawnStage builds the
 * board and draws sets of cells as rows of x and dots, so that a failure shows two pictures.
 */
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Tests what the automatic player expects of bombs, and which moves it chooses.</summary>
public class AutoPlayTests
{
    const string COLORS = "rgybc";

    [Theory]
    [InlineData('H', ">")]
    [InlineData('V', ">")]
    [InlineData('V', "")]
    [InlineData('R', "")]
    [InlineData('R', "v")]
    [InlineData('Q', ">")]
    public void The_reach_of_a_bomb_is_what_it_destroys(char bomb, string swipe)
    {
        // No neighbours have the same colour, so that nothing matches by chance. The bomb lies near a corner.
        var cell = new PointI(1, 3);
        // A step to the right moves the colour on by 1 and a step down by 2, never by a multiple
        // of 5, so neighbours differ: r is followed by g on its right and has y below it.
        var rows = from y in Enumerable.Range(0, 7)
                   select string.Concat(from x in Enumerable.Range(0, 7) select new PointI(x, y) == cell ? bomb : COLORS[(x + 2 * y) % COLORS.Length]);
        using var stage = new DrawnStage("board " + string.Join('/', rows));
        // The position in the text picks the side, so its order must match Coordinates.Sides.
        // Without a swipe the bomb is set off where it lies.
        PointI? to = swipe.Length > 0 ? cell + Coordinates.Sides["^>v<".IndexOf(swipe)] : null;
        // Has to be asked before the move, while the bomb is still on the board.
        var foreseen = EntitySystem.Get<AutoPlay>()!.GetHitTargetCells(stage.Domain.Grid.GetTile<BombTile>(cell)!.BombType, cell, to).ToHashSet();
        var hits = new Hits();
        VarnokModuleGroup.Stage.Add(hits, ModulePriority.Default);

        stage.Play($"1 3 {swipe}".Trim());

        // The two swapped cells don't count, as their pieces have changed places.
        PointI[] swapped = [cell, to ?? cell];
        Assert.NotEmpty(hits.Cells);
        Assert.Equal(stage.Draw(foreseen.Except(swapped).Contains, 'x'), stage.Draw(hits.Cells.Except(swapped).Contains, 'x'));
    }

    [Theory]
    [InlineData(BombType.Cube, BombType.Cube, "xxxxx/xxxxx/xxxxx/xxxxx/xxxxx")]
    [InlineData(BombType.Vertical, BombType.Horizontal, "xxx../xxxxx/xxx../.x.../.x...")]
    [InlineData(BombType.Round, BombType.Vertical, "xxxxx/xxxxx/xxxxx/xxx../xxx..")]
    [InlineData(BombType.Vertical, BombType.Cube, "xxxxx/...../xxxxx/...../xxxxx")]
    public void Two_bombs_reach_further(BombType moved, BombType other, string reach)
    {
        using var stage = new DrawnStage("board rgrbr/ybbyb/rcrbr/gybcy/rcrgr");
        // The letter r is the most frequent, 9 of 25, and lies only in rows 0, 2 and 4, which are
        // the rows reached in the last case.
        Assert.Equal(reach, stage.Draw(EntitySystem.Get<AutoPlay>()!.GetBombCombineTargetCells(moved, other, new(1, 1)).Contains, 'x'));
    }

    [Fact]
    public void Two_butterflies_are_foreseen_at_three_goals_and_leave_no_lock()
    {
        using var stage = new DrawnStage("goal ice 3; board FFgybc/gybcrg; ice ...11./.....1");
        var reach = EntitySystem.Get<AutoPlay>()!.GetBombCombineTargetCells(BombType.Homing, BombType.Homing, new(1, 0));
        // Six cells around the butterflies, plus the three with ice: two in the upper row and one
        // at the end of the lower.
        Assert.Equal("xxxxx./xxx..x", stage.Draw(reach.Contains, 'x'));
        Assert.DoesNotContain(stage.Domain.Grid.ActiveCells, stage.Domain.Grid.IsLocked);
    }

    /// <summary>
    /// The parts are powers of ten, so they can be told apart in the sum: 100 + 10 + 1 at the
    /// start. What a bomb is worth is added on top.
    /// </summary>
    [Theory]
    [InlineData(BombType.None, false, 0, 111)]
    [InlineData(BombType.None, false, 1, 100.1)]
    [InlineData(BombType.Homing, false, 0, 111 + 7)]
    [InlineData(BombType.Homing, true, 1, 100.1 + 20)]
    [InlineData(BombType.Vertical, false, 1, 100.1 + 2.5)]
    [InlineData(BombType.Round, true, 1, 100.1 + 18)]
    public void Goals_weigh_more_towards_the_end_and_most_bombs_less(BombType bomb, bool isWanted, float progress, double score) =>
        Assert.Equal(score, AutoPlay.ApplyStateWeight(adjust: 100, objective: 10, destroy: 1, bomb, isWanted, progress), tolerance: 0.001);

    [Theory]
    [InlineData("red", 0)]
    [InlineData("yellow", 2)]
    public void Of_two_like_moves_it_makes_the_one_for_the_goal(string goal, int row)
    {
        using var stage = new DrawnStage($"goal {goal} 3; board rgrr/bcmb/ygyy");
        // Swapping the first two pieces lines up three in row 0 as well as in row 2, so only the
        // goal decides.
        Assert.Equal((new(0, row), PointI.Right), stage.Domain.Adviser.GetBestPlay());
    }

    [Fact]
    public void It_needs_fewer_moves_than_chance()
    {
        using var running = new RunningStage();
        var (automatic, random) = AutoPlayCheck.Compare(running.Host, GameDB.StageTable.Find("Main_003")!, new(ObjectiveType.Box, 0, 22), plays: 6);
        Assert.True(automatic < random, $"{automatic} moves against {random}");
    }

    /// <summary>Collects the cells in which a bomb has destroyed a piece.</summary>
    sealed class Hits : Module
    {
        public HashSet<PointI> Cells { get; } = [];

        [Handler]
        void Handler(Tile.DestroyBegined msg)
        {
            // Pieces that fall afterwards can form matches of their own. Cells are therefore taken
            // only while a bomb is at work and no match is.
            if (EntitySystem.IsExist<Bomb>() && !EntitySystem.IsExist<Match>()) Cells.Add(msg.Tile.Cell);
        }
    }
}
