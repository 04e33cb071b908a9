/*
 * Asks for a shuffle as the game flow does, by a request that is answered once the shuffle is over
 * or found needless. The helper returns a function that tells whether the answer has come, and the
 * tests run the board until then. They check the pieces, the player's input and the end of a play
 * that no shuffle can save. The last test calls the two match removers directly.
 */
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
        // Input is off during the shuffle, and afterwards it must be as it was before, not simply
        // on.
        StageInputModule.IsEnabled = isInputEnabled;
        var isReplied = AskForShuffle();
        Assert.False(isReplied() || StageInputModule.IsEnabled);
        board.RunUntil(isReplied);

        Assert.NotEqual(BOARD, board.Drawing);
        // Sorted, both drawings have the same letters: no piece is lost, added or recoloured. The
        // bomb even keeps its cell.
        Assert.Equal(BOARD.Order(), board.Drawing.Order());
        Assert.Equal(BOARD.IndexOf('o'), board.Drawing.IndexOf('o'));
        Assert.True(board.Judge.CheckMatch(false) && board.Judge.AnyPlayable(false));
        Assert.Equal(isInputEnabled, StageInputModule.IsEnabled);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_board_that_is_over_or_sure_to_be_won_stays_as_it_is(bool isFinished)
    {
        using var board = new TextBoard(BOARD, colorCount: 5);
        board.Settle();
        if (isFinished) board.Stage.Finish();
        else new Stage.ClearReserved().Dispatch();
        // The answer must be there before a single frame has run.
        Assert.True(AskForShuffle()());
        Assert.Equal(BOARD, board.Settle().Drawing);
        // Nothing has reset this flag, and it must not be set for the next test.
        Judge.ForceShuffle = false;
    }

    [Fact]
    public void A_play_that_ends_during_a_shuffle_gives_no_more_moves()
    {
        using var board = new TextBoard(BOARD, colorCount: 5);
        board.Settle();
        var isReplied = AskForShuffle();
        board.Stage.Finish();
        board.RunUntil(isReplied);
        // Input was on before the shuffle, but the end of the play forbids giving it back.
        Assert.False(StageInputModule.IsEnabled);
    }

    [Fact]
    public void A_board_that_still_moves_keeps_its_player()
    {
        using var board = new TextBoard("R/./.");
        // After 0.2 s the piece is still falling, so the request is answered at once and input
        // stays on.
        board.Run(0.2f);
        Assert.True(AskForShuffle(isForced: false)());
        Assert.True(StageInputModule.IsEnabled);
    }

    [Fact]
    public void Three_shuffles_in_vain_lose_the_play()
    {
        // Three different colours can't match in any order, so each shuffle is in vain.
        using var board = new TextBoard("RGB");
        var listener = new Listener();
        listener.Setup();
        board.Settle().RunUntil(AskForShuffle(isForced: false));
        Assert.Equal((3, true), (listener.Shuffles, listener.IsStuck));
    }

    [Theory]
    [InlineData(typeof(SwapMatchRemover), "RRRGB/YBGYC/GCYBG", 5, true)]
    [InlineData(typeof(ReplaceMatchRemover), "RRRGB/YBGYC/GCYBG", 5, true)]
    // Every cell has neighbours of both colours, so neither fits.
    [InlineData(typeof(SwapMatchRemover), "RRR/GGG", 2, false)]
    [InlineData(typeof(ReplaceMatchRemover), "RRR/GGG", 2, false)]
    public void Ready_matches_are_taken_apart_where_a_colour_fits(Type kind, string drawing, int colorCount, bool isRemoved)
    {
        using var board = new TextBoard(drawing, colorCount: colorCount);
        var remover = (MatchRemover)Activator.CreateInstance(kind)!;
        remover.Setup();
        // Here false means that a match stands ready, which the remover has to take apart.
        Assert.False(board.Judge.CheckMatch(false));

        // The remover's answer must agree with the board, and even a failed attempt may leave no
        // cell empty.
        Assert.Equal((isRemoved, isRemoved), (remover.RemoveAll(), board.Judge.CheckMatch(false)));
        Assert.DoesNotContain('.', board.Drawing);
    }

    /// <summary>
    /// Returns a function, not a value, because the answer may come at once or many frames later.
    /// </summary>
    static Func<bool> AskForShuffle(bool isForced = true)
    {
        Judge.ForceShuffle = isForced;
        var isReplied = false;
        new FlowControl.FlowControlRequest { Step = FlowControl.Step.Shuffle }.Request(_ => isReplied = true, FlowControl.Step.Shuffle);
        return () => isReplied;
    }

    sealed class Listener : ResettableEntity
    {
        public int Shuffles;
        public bool IsStuck;

        protected override bool OnSetup() => true;
        protected override void OnCleanup() { }

        [Handler] void Handler(Judge.Shuffled msg) => Shuffles++;
        [Handler] void Handler(StageFinishDirect.DirectFinishCall msg) => IsStuck = msg.FailedByStuck;
    }
}
