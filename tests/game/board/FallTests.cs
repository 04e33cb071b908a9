namespace Varnok.Tests;

public class FallTests
{
    [Theory]
    // Straight down, and aside only where nothing else will come.
    [InlineData("R.Y/.../...", "", "", ".../.../R.Y")]
    [InlineData("R/#/.", "", "", "R/#/.")]
    [InlineData("YG/#./#.", "", "", "../#Y/#G")]
    [InlineData("GY/.#/.#", "", "", "../Y#/G#")]
    // Fall where the arrows point.
    [InlineData("R..Y/....", "", ">>>>/>>>>", "...Y/...R")]
    [InlineData("../R.", "", "^^/^^", "R./..")]
    [InlineData("R../...", "", ">>v/vvv", ".../..R")]
    // New pieces come in order, each column by itself.
    [InlineData(".../...", "YB", "", "BBB/YYY", false)]
    [InlineData("../#.", "YBG", "", "YB/#Y")]
    [InlineData("...", "RGB", "<<<", "RGB")]
    public void Settled(string before, string refill, string gravity, string after, bool isAlone = true)
    {
        using var board = new TextBoard(before, refill, gravity.Length == 0 ? null : gravity);
        if (isAlone) board.Settle();
        else board.Run(0.5f);
        Assert.Equal(after, board.Drawing);
        Assert.Null(board.Gravity.FindStaleCell());
        Assert.Empty(board.Complaints);
    }
}
