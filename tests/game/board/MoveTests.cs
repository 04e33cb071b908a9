namespace Varnok.Tests;

/// <summary>A board at rest, one swipe, and what is left when it rests again. Nothing falls in.</summary>
public class MoveTests
{
    [Theory]
    // Three in a row vanish, four leave a bomb across them, five a cube: where the moved piece came to lie.
    [InlineData("GGBG", "3 0 <", "...B")]
    [InlineData("YBRY/RRGR", "2 0 v", "..G./YBvY")]
    [InlineData("YR/BR/RG/YR", "0 2 >", "../B./GY/Yh")]
    [InlineData("YBRYB/RRGRR", "2 0 v", "..G../YBqYB")]
    // A square leaves a homing bomb, crossing lines a round one.
    [InlineData("RRY/RYR", "2 1 <", "..Y/.xY")]
    [InlineData("YRB/BRY/RGR/YRB", "1 3 ^", ".../.YB/BoY/YGB")]
    // Both pieces may match, also where nothing lay.
    [InlineData("RRG/GGR", "2 0 v", ".../...")]
    [InlineData("GG.G", "3 0 <", "....")]
    // What matches nothing goes back, and nothing leaves the board.
    [InlineData("GGBY", "3 0 <", "GGBY")]
    [InlineData("GG#G", "3 0 <", "GG#G")]
    [InlineData("GG#G", "0 0 ^", "GG#G")]
    public void Swaps(string before, string move, string after) => Check(before, move, after);

    [Theory]
    // A bomb goes off wherever it is swapped to, after the colour's own match.
    [InlineData("YBG/hRY/GYB", "0 1 >", ".../YBG/GYB")]
    [InlineData("YvG/BRY/GYB", "1 0 v", ".../BGY/GYB")]
    [InlineData("YRYBY/CGBGB/GBoBY/RGBGB/MCYBY", "2 2 >", "...../...../G..../RY.../MCRC.")]
    // A bomb in the way goes off too; one pair becomes more than two.
    [InlineData("YBG/hYv/GYB", "0 1 >", ".../Y../GYB")]
    [InlineData("YBGYB/hhYBG", "0 1 >", "...../YBGYB")]
    [InlineData("qYBY/BGYB", "0 0 >", "..../....")]
    public void Bombs(string before, string move, string after) => Check(before, move, after);

    static void Check(string before, string move, string after)
    {
        using var board = new TextBoard(before);
        board.Settle().Swipe(move).Settle();
        Assert.Equal(after, board.Drawing);
        Assert.Empty(board.Complaints);
    }
}
