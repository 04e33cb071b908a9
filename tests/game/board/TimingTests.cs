using System.Collections;

namespace Varnok.Tests;

/// <summary>Things that happen while others are still under way.</summary>
public class TimingTests
{
    [Fact]
    public void A_match_takes_what_lands_on_it_into_a_better_one()
    {
        using var board = new TextBoard("##R/##R/##R/##./RR.");
        Assert.Equal("##./##./##./##./..o", board.Settle().Drawing);
        Assert.Empty(board.Complaints);
    }

    [Fact]
    public void A_line_of_the_players_through_a_waiting_match_is_not_lost()
    {
        using var board = new TextBoard("#R##/RGBR/YRR./BGYB");
        while (!EntitySystem.IsExist<Match>()) board.Step();
        Assert.Equal("#.##/G.../YoB./BGYB", board.Swipe("0 1 >").Settle().Drawing);
        Assert.Empty(board.Complaints);
    }

    [Fact]
    public void A_piece_that_is_vanishing_takes_no_move_along()
    {
        using var board = new TextBoard("hYRB/RRGB");
        board.Settle().DoubleTap(0, 0);
        while (board.Grid.GetTile(new(2, 0), false)?.CurrentState != Tile.State.Destroying) board.Step();
        board.Swipe("2 1 ^").Settle();
        Assert.Equal(1, board.Stage.ActionCount);
    }

    [Fact]
    public void The_board_does_not_rest_before_the_second_blast()
    {
        using var board = new TextBoard("YBGooGBY", moves: 1);
        Assert.Equal("YB.....Y", board.Settle().Swipe("3 0 >").Settle().Drawing);
        Assert.Empty(board.Complaints);
    }

    [Fact]
    public void A_bomb_that_fails_does_not_hold_the_board()
    {
        using var board = new TextBoard("RGB");
        Bomb<BrokenBomb>.Spawn(board.Judge, new(1, 0));
        board.Settle();
        Assert.False(EntitySystem.IsExist<Bomb>() || board.Grid.IsLocked(new(1, 0)));
        Assert.Contains("broken", board.Complaints[0]);
    }

    sealed class BrokenBomb : Bomb, IPoolableEntity<PointI>
    {
        public bool Setup(PointI cell)
        {
            BeginSetup();
            return EndSetup(cell, null);
        }

        protected override void OnBeforeExecute() => Lock(Cell);

        protected override IEnumerator OnExecuting()
        {
            yield return WaitFor.Update();
            throw new InvalidOperationException("broken");
        }
    }
}
