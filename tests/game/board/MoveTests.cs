namespace Varnok.Tests;

/// <summary>Tests one swipe on a board at rest, and what is left when it rests again. No new pieces appear.</summary>
public class MoveTests
{
    [Theory]
    // Three in a row vanish. Four leave a bomb that clears a line across them and five a cube, where the moved piece is.
    [InlineData("GGBG", "3 0 <", "...B")]
    [InlineData("YBRY/RRGR", "2 0 v", "..G./YBvY")]
    [InlineData("YR/BR/RG/YR", "0 2 >", "../B./GY/Yh")]
    [InlineData("YBRYB/RRGRR", "2 0 v", "..G../YBqYB")]
    // A square leaves a homing bomb, crossing lines a round one.
    [InlineData("RRY/RYR", "2 1 <", "..Y/.xY")]
    [InlineData("YRR/RYR", "0 1 >", "Y../Yx.")]
    [InlineData("RYR/RRY", "2 0 <", "..Y/.xY")]
    [InlineData("RYR/YRR", "0 0 >", "Y../Yx.")]
    [InlineData("YRB/BRY/RGR/YRB", "1 3 ^", ".../.YB/BoY/YGB")]
    // Both pieces of a swap may match, even if one of the cells was empty.
    [InlineData("RRG/GGR", "2 0 v", ".../...")]
    [InlineData("GG.G", "3 0 <", "....")]
    // A swap without a match is undone, and no piece can leave the board.
    [InlineData("GGBY", "3 0 <", "GGBY")]
    [InlineData("GG#G", "3 0 <", "GG#G")]
    [InlineData("GG#G", "0 0 ^", "GG#G")]
    public void Swaps(string before, string move, string after) => Check(before, move, after);

    /// <summary>Nothing falls in these cases, so that the board shows which pieces were hit.</summary>
    [Theory]
    // A bomb goes off wherever it is swapped to, after the match of the other piece.
    [InlineData("YBG/hRY/GYB", "0 1 >", "YBG/.../GYB")]
    [InlineData("YvG/BRY/GYB", "1 0 v", "Y.G/B.Y/G.B")]
    [InlineData("YBYRYBY/BGBGBGB/YBYoYBY/BGBGBGB/YBYRYBY", "3 2 >", "YBY...Y/BG...../YB...../BG...../YBY...Y")]
    [InlineData("YRG/hRY/GRB", "0 1 >", "Y.G/.../G.B")]
    // A cube clears the colour that it is swapped with, but not the bomb that the swap has created.
    [InlineData("qYBGY", "0 0 >", "..BG.")]
    [InlineData("BGRBG/RRqRB", "2 0 v", "BG.BG/..v.B")]
    // A bomb that is hit goes off too.
    [InlineData("YBG/hYv/GYB", "0 1 >", "YB./.../GY.")]
    // Two swapped bombs combine. Two line bombs of any kind clear a block and a cross; with a round bomb the cross is three wide.
    [InlineData("YBGYBG/GYBGYB/BhvYBG/YBGYBG/GYBGYB", "1 2 >", "YB.YBG/G...YB/....../Y...BG/GY.GYB")]
    [InlineData("YBGYBG/GYBGYB/BhhYBG/YBGYBG/GYBGYB", "1 2 >", "YB.YBG/G...YB/....../Y...BG/GY.GYB")]
    [InlineData("YBGYBG/GYBGYB/BovYBG/YBGYBG/GYBGYB", "1 2 >", "Y...BG/....../....../....../G...YB")]
    [InlineData("YBGYBG/GYBGYB/BhoYBG/YBGYBG/GYBGYB", "1 2 >", "Y...BG/....../....../....../G...YB")]
    // Two cubes clear everything. With a cube and a round bomb, all pieces of the most frequent colour become round bombs.
    [InlineData("YBGYBGYBGYB/qqYBGYBGYBG", "0 1 >", ".........../...........")]
    [InlineData("qoYGBRCM.R.", "0 0 >", "..Y........")]
    // A butterfly clears the cells beside it and then a piece elsewhere. Two of them together send out three.
    [InlineData("#G#/xYB/#R#", "0 1 >", "#.#/.../#.#")]
    [InlineData("x...G", "0 0 >", ".....")]
    [InlineData("xx...GYR", "0 0 >", "........")]
    // Combined with another bomb, a butterfly carries that to a cell with a piece, where it goes off.
    [InlineData("xv...G/.....Y/.....B", "0 0 >", "....../....../......")]
    [InlineData("hx..../...GYB", "0 0 >", "....../......")]
    [InlineData("xo...GY/.....BG", "0 0 >", "......./.......")]
    [InlineData("YBGYBooGYBRG", "5 0 >", "YBGY.....BRG")]
    public void Bombs(string before, string move, string after) => Check(before, move, after, string.Concat(before.Select(letter => letter == '/' ? '/' : '.')));

    /// <summary>Compares how much of a row the first explosion clears.</summary>
    [Theory]
    [InlineData(1, 1, 2)]
    [InlineData(1, 2, 2)]
    [InlineData(2, 1, 2)]
    [InlineData(2, 2, 3)]
    public void Two_round_bombs_reach_a_ring_further_when_both_are_strong(int level, int otherLevel, int rings)
    {
        using var board = new TextBoard("YBGY..GYBRG", gravity: "...........");
        BombTile.Spawn(BombType.Round, level).Deploy(new(4, 0));
        BombTile.Spawn(BombType.Round, otherLevel).Deploy(new(5, 0));
        board.Settle().Swipe("4 0 >").RunUntil(EntitySystem.IsExist<DoubleRoundBomb>).RunUntil(() => !EntitySystem.IsExist<DoubleRoundBomb>()).Run(0.6f);
        var gap = new string('.', rings);
        Assert.Equal("YBGYB"[..^rings] + gap + "o" + gap + "GYBRG"[rings..], board.Drawing);
    }

    static void Check(string before, string move, string after, string? gravity = null)
    {
        using var board = new TextBoard(before, gravity: gravity);
        board.Settle().Swipe(move).Settle();
        Assert.Equal(after, board.Drawing);
        // Only a swipe that changes the board costs a move.
        Assert.Equal(before == after ? 0 : 1, board.Stage.ActionCount);
    }
}
