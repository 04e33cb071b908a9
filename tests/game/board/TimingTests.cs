/*
 * Checks what happens when matches, falls, blasts and moves overlap. Each test draws a board in
 * which the overlap is bound to come, runs it up to that moment with RunUntil or a short Run,
 * interferes, and compares the settled drawing or a counter. BrokenBomb serves the last test, as a
 * bomb that fails halfway through its work.
 */
using System.Collections;

namespace Varnok.Tests;

/// <summary>Tests things that happen while others are still under way.</summary>
public class TimingTests
{
    [Fact]
    public void A_match_takes_what_lands_on_it_into_a_better_one()
    {
        // The column falls two cells and its lowest piece completes the bottom row. The two above
        // land on that match, and the corner of three by three becomes a round bomb.
        using var board = new TextBoard("##R/##R/##R/##./RR.");
        Assert.Equal("##./##./##./##./..o", board.Settle().Drawing);
    }

    /// <summary>The fourth piece needs more time to fall than a match is shown.</summary>
    [Theory]
    [InlineData(0.8f, 1)]
    [InlineData(0, 0)]
    public void A_match_waits_for_a_piece_that_is_coming_beside_it(float patience, int bombs)
    {
        // The third piece falls one cell and completes a row of three; the fourth has eight cells
        // to go. With patience the match becomes four and leaves a bomb, without it three pieces
        // vanish.
        using var board = new TextBoard("###R/###./###./###./###./###./###./##R./RR..");
        StageOptions.InitialVeloecity = 10;
        StageOptions.GravitationalAccel = 0.1f;
        StageOptions.MatchMaxWaitTime = patience;
        Assert.Equal(bombs, board.Settle().Drawing.Count('v'));
    }

    [Fact]
    public void A_line_of_the_players_through_a_waiting_match_is_not_lost()
    {
        using var board = new TextBoard("#R##/RGBR/YRR./BGYB");
        board.RunUntil(EntitySystem.IsExist<Match>);
        // The waiting match is the row of R in columns 1 to 3. The swipe brings an R to (1, 1) and
        // so completes column 1 above it; both lines together leave a round bomb at (1, 2).
        Assert.Equal("#.##/G.../YoB./BGYB", board.Swipe("0 1 >").Settle().Drawing);
    }

    [Fact]
    public void A_piece_that_is_vanishing_takes_no_move_along()
    {
        using var board = new TextBoard("hYRB/RRGB");
        board.Settle().DoubleTap(0, 0);
        board.RunUntil(() => board.TileAt(2, 0).CurrentState == Tile.State.Destroying);
        // Swapping the G with the vanishing R would complete a row of three below, so a wrongly
        // accepted swipe would count as a second move beside the double tap.
        board.Swipe("2 1 ^").Settle();
        Assert.Equal(1, board.Stage.ActionCount);
    }

    [Fact]
    public void The_board_does_not_rest_before_the_second_blast()
    {
        using var board = new TextBoard("YBGooGBY", moves: 1);
        // The swipe spends the only move. Were the board to rest after the first blast, the bomb
        // with its second one would still be in the drawing.
        Assert.Equal("YB.....Y", board.Settle().Swipe("3 0 >").Settle().Drawing);
    }

    [Fact]
    public void A_bomb_with_a_blast_left_glows_and_forgets_it_when_it_is_taken_away()
    {
        using var board = new TextBoard("RooG");
        board.Settle().Swipe("1 0 >");
        var bomb = EntitySystem.GetSnapshotList<BombTile>().First(tile => tile.Cell == new PointI(2, 0));
        // The first blast is over once no Bomb exists, while the tile itself still waits for its
        // second.
        board.RunUntil(() => !bomb.IsAtRest() && !EntitySystem.IsExist<Bomb>());
        Assert.True(bomb.Animator.Find<BeforeExplosionAnimation>()!.IsLooping);

        Assert.True(bomb.Exile(board.Judge, Tile.DestroyAnimation.None));
        var next = BombTile.Spawn(BombType.Round);
        Assert.Same(bomb, next);
        next.Deploy(new(2, 0));
        // Three seconds give a leftover blast time to go off, if the reused tile had kept it.
        board.Run(3);
        Assert.Equal("..o.", board.Drawing);
    }

    [Fact]
    public void A_blast_passes_over_a_bomb_that_is_younger_than_itself()
    {
        using var board = new TextBoard("hR.Gv");
        var usedBefore = UserRecord.Get(UserRecordType.UseBomb).IntArg;
        board.Settle().DoubleTap(0, 0);
        // This bomb is placed after the tap, so the row blast is older and must leave it alone.
        BombTile.Spawn(BombType.Round).Deploy(new(2, 0));

        Assert.Equal("..o..", board.Settle().Drawing);
        // The two uses are h and v; the round bomb adds none.
        Assert.Equal(usedBefore + 2, UserRecord.Get(UserRecordType.UseBomb).IntArg);
    }

    /// <summary>
    /// The second hit is ignored after 0.1 seconds, so level 3 only drops to 2; after 0.25 seconds
    /// it counts and leaves 1.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 2)]
    [InlineData(0.25f, 1)]
    public void Hits_in_quick_succession_count_once(float pause, int levelsLeft)
    {
        using var board = new TextBoard(".");
        var bomb = BombTile.Spawn(BombType.Round, 3);
        bomb.Deploy(PointI.Zero);
        bomb.Destroy(board.Judge, DestroyType.Bomb, Tile.DestroyAnimation.Fade);
        board.Run(pause);
        bomb.Destroy(board.Judge, DestroyType.Bomb, Tile.DestroyAnimation.Fade);
        Assert.Equal(levelsLeft, bomb.Level);
    }

    [Fact]
    public void A_falling_bomb_goes_off_where_it_is()
    {
        using var board = new TextBoard("h/./././././.");
        board.Run(0.4f);
        var cell = EntitySystem.GetSnapshotList<BombTile>()[0].Cell;
        // Between the top row 0 and the bottom row 6, the bomb is surely still falling.
        Assert.InRange(cell.y, 1, 5);
        Assert.Equal("././././././.", board.DoubleTap(cell.x, cell.y).Settle().Drawing);
    }

    [Fact]
    public void New_pieces_follow_each_other_without_a_gap()
    {
        const int FRAMES_OF_A_FALL = 10;
        using var board = new TextBoard("./././.", "RG");
        board.RunUntil(EntitySystem.IsExist<ColorTile>);
        // Counting starts with the first piece, so three more must follow, each within eleven
        // frames.
        for (var i = 0; i < 3 * (FRAMES_OF_A_FALL + 1); i++) board.Step();
        Assert.Equal(4, EntitySystem.Count<ColorTile>());
    }

    [Fact]
    public void A_bomb_that_fails_does_not_hold_the_board()
    {
        using var board = new TextBoard("RGB");
        Bomb<BrokenBomb>.Spawn(board.Judge, new(1, 0));
        board.Settle();
        Assert.False(EntitySystem.IsExist<Bomb>() || board.Grid.IsLocked(new(1, 0)));
        board.Problems.Expect("broken");
    }

    sealed class BrokenBomb : Bomb, IPoolableEntity<PointI>
    {
        public bool Setup(PointI cell)
        {
            BeginSetup();
            return EndSetup(cell, null);
        }

        /// <summary>
        /// This is the lock that must be released although the bomb fails.
        /// </summary>
        protected override void OnBeforeExecute() => Lock(Cell);

        protected override IEnumerator OnExecuting()
        {
            // The error comes after one update, when the bomb is already running, and not while it
            // is being started.
            yield return WaitFor.Update();
            throw new InvalidOperationException("broken");
        }
    }
}
