namespace Varnok.Tests;

public class ShuffleTests
{
    const string BOARD = "RGBYCR/GBRCYB/BRGYCG/RG#RGB/YBRoBC/BCGYRG";

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Pieces_change_places_and_none_matches_on_the_way(bool isInputEnabled)
    {
        using var board = new TextBoard(BOARD, colorCount: 5);
        board.Settle();
        StageInputModule.IsEnabled = isInputEnabled;
        var isReplied = AskForShuffle();
        Assert.False(isReplied() || StageInputModule.IsEnabled);
        while (!isReplied()) board.Step();

        Assert.NotEqual(BOARD, board.Drawing);
        Assert.Equal(BOARD.Order(), board.Drawing.Order());
        Assert.Equal(BOARD.IndexOf('o'), board.Drawing.IndexOf('o'));
        Assert.True(board.Judge.CheckMatch(false) && board.Judge.AnyPlayable(false));
        Assert.Equal(isInputEnabled, StageInputModule.IsEnabled);
        Assert.Empty(board.Complaints);
    }

    [Fact]
    public void A_board_that_is_won_or_lost_stays_as_it_is()
    {
        using var board = new TextBoard(BOARD, colorCount: 5);
        board.Settle().Stage.Finish();
        Assert.True(AskForShuffle()());
        Assert.Equal(BOARD, board.Settle().Drawing);
    }

    static Func<bool> AskForShuffle()
    {
        Judge.ForceShuffle = true;
        var isReplied = false;
        new FlowControl.FlowControlRequest { Step = FlowControl.Step.Shuffle }.Request(_ => isReplied = true, FlowControl.Step.Shuffle);
        return () => isReplied;
    }
}
