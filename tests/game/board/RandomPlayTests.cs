/*
 * Plays a hundred turns on each board, with one to five random inputs a turn, then waits for rest
 * and checks the rules that every resting board keeps. The seed fixes the inputs, so a failing
 * game can be tried again with the same moves.
 */
namespace Varnok.Tests;

/// <summary>Tests random swipes, even while pieces fall. The board must always come to rest in a valid state.</summary>
public class RandomPlayTests
{
    static readonly PointI[] directions = [PointI.Top, PointI.Right, PointI.Bottom, PointI.Left];

    [Theory]
    [InlineData(1, 4, "...........|...........|...........|...........|...........|...........|...........|...........|...........")]
    [InlineData(2, 5, "##.......##|#.........#|...........|....###....|...........|...#...#...|...........|#.........#|##.......##")]
    [InlineData(3, 3, "...........|.#########.|...........|...........|#####.#####|...........|...........|...........|...........")]
    public void Comes_to_rest(uint seed, int colorCount, string drawing)
    {
        using var board = new TextBoard(drawing.Replace('|', '/'), "*", colorCount: colorCount);
        var random = new Random((int)seed);
        for (var turn = 0; turn < 100; turn++)
        {
            for (var i = random.Next(1, 6); i > 0; i--)
            {
                // The boards are 11 by 9 cells. The cell may be a missing one, and a swipe may
                // point over the edge, so such inputs must do no harm.
                var cell = new PointI(random.Next(11), random.Next(9));
                if (random.Next(4) == 0) new StageInputModule.DoubleTap { TargetCell = cell }.Dispatch();
                else new StageInputModule.Swipe { TargetCell = cell, OtherCell = cell + directions[random.Next(4)] }.Dispatch();
                // A pause of 0 to 0.45 s lets the next input come while pieces still move.
                board.Run(random.Next(10) * 0.05f);
            }
            board.Settle();
            Assert.DoesNotContain('.', board.Drawing);
            Assert.Null(board.Gravity.FindStaleCell());
            // CheckMatch returns true when no match is left standing.
            Assert.True(board.Judge.CheckMatch(false), board.Drawing);
            Assert.Empty(board.Problems);
        }
    }
}
