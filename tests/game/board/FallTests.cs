/*
 * Checks where pieces come to rest and which new ones appear. Boards are drawn as text, rows from
 * top to bottom with a slash between them, and compared with the drawing after the fall. Some
 * tests replace the generator of the top cell with one of their own, which must be set up before
 * Settle fills the board. With a colorCount of 1, each random colour is R, which makes the result
 * certain.
 */
namespace Varnok.Tests;

public class FallTests
{
    [Theory]
    // Pieces fall straight down, and to the side only where no others will come.
    [InlineData("R.Y/.../...", "", "", ".../.../R.Y")]
    [InlineData("R/#/.", "", "", "R/#/.")]
    [InlineData("YG/#./#.", "", "", "../#Y/#G")]
    [InlineData("GY/.#/.#", "", "", "../Y#/G#")]
    [InlineData("R#/.#/.G/.#", "", "", ".#/.#/.G/R#")]
    [InlineData("#R/#./G./#.", "", "", "#./#./G./#R")]
    // Pieces fall in the direction of the arrows.
    [InlineData("R..Y/....", "", ">>>>/>>>>", "...Y/...R")]
    [InlineData("../R.", "", "^^/^^", "R./..")]
    [InlineData("R../...", "", ">>v/vvv", ".../..R")]
    // New pieces appear in this order, separately in each column.
    [InlineData(".../...", "YB", "", "BBB/YYY", false)]
    [InlineData("../#.", "YBG", "", "YB/#Y")]
    [InlineData("...", "RGB", "<<<", "RGB")]
    public void Settled(string before, string refill, string gravity, string after, bool isAlone = true)
    {
        using var board = new TextBoard(before, refill, gravity.Length == 0 ? null : gravity);
        // The rows BBB and YYY would match if the board went on to settle, so that case is read
        // after half a second.
        if (isAlone) board.Settle();
        else board.Run(0.5f);
        Assert.Equal(after, board.Drawing);
        Assert.Null(board.Gravity.FindStaleCell());
    }

    [Fact]
    public void A_generator_fills_the_cell_that_a_swap_has_emptied()
    {
        using var board = new TextBoard("R.RR", "G", "v...");
        // Only the first cell has an arrow, so the gap beside it stays open. The swipe moves R
        // into it, RRR vanishes, and G fills the first cell alone.
        Assert.Equal("G...", board.Settle().Swipe("0 0 >").Settle().Drawing);
    }

    [Theory]
    [InlineData(1, false, "v")]
    // If there is nothing to choose from or the stage is over, the board is still filled.
    [InlineData(0, false, "R")]
    [InlineData(1, true, "R")]
    public void A_generator_follows_its_weights(int weight, bool isFinished, string after)
    {
        using var board = new TextBoard(".", colorCount: 1);
        if (isFinished) board.Stage.Finish();
        // The round bomb has no weight, so a weight of 1 makes the vertical bomb certain, and a
        // weight of 0 leaves nothing to draw.
        List<SpawnElement> elements = [new() { SpawnTile = SpawnTile.Round, Value = 0 }, new() { SpawnTile = SpawnTile.Vertical, Value = weight }];
        new ProbabilityGenerator().Setup(PointI.Zero, new() { UseProbability = true, Elements = elements });
        Assert.Equal(after, board.Settle().Drawing);
    }

    [Theory]
    [InlineData(false, "R/R/o/R/v")]
    [InlineData(true, "v/R/o/R/v")]
    public void A_gap_in_a_programme_and_all_that_follows_its_end_are_colours(bool isLoop, string after)
    {
        using var board = new TextBoard("././././.", colorCount: 1);
        // The first piece falls to the bottom, so read the drawing upwards: v at place 1, a colour
        // at 2, o at 3, a colour at 4. The fifth piece starts the programme again if it loops.
        List<SpawnElement> elements = [new() { SpawnTile = SpawnTile.Vertical, Value = 1 }, new() { SpawnTile = SpawnTile.Round, Value = 3 }];
        new SequentialGenerator().Setup(PointI.Zero, new() { Loop = isLoop, Length = 4, Elements = elements });
        Assert.Equal(after, board.Settle().Drawing);
    }

    [Theory]
    [InlineData(Tile.DestroyAnimation.None)]
    [InlineData(Tile.DestroyAnimation.Fade)]
    [InlineData(Tile.DestroyAnimation.Crack)]
    public void An_exiled_piece_makes_room(Tile.DestroyAnimation animation)
    {
        using var board = new TextBoard("R/G");
        // The exiled piece is the lower one, so R can only reach the bottom if each animation
        // frees the cell.
        Assert.True(board.TileAt(0, 1).Exile(board.Judge, animation));
        Assert.Equal("./R", board.Settle().Drawing);
    }
}
