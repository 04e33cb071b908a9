/*
 * Checks the banners, the hints at tools and the event counter that accompany a play. A
 * RunningStage supplies the board without the whole game. Tests swap its goals for one PlainGoal
 * whose missing count they set by hand, or send events straight to the object under test. Rest
 * lets the stage settle before Shown or a FocusCounter is read, because the reactions come with
 * the stage's idle state and the next frame.
 */
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Tests the banners that appear across the board during a stage.</summary>
public sealed class CheeringTests : IDisposable
{
    /// <summary>
    /// Long enough for a banner to disappear; a shorter wait would let the old one block the next.
    /// </summary>
    const int BANNER_FRAMES = 130;

    static readonly string[] banners = ["LastOne", "FewLeft/2", "FewLeft/5", "Good", "Great", "Awesome", "Fantastic"];

    readonly RunningStage stage = new("Main_012");

    /// <summary>
    /// Joins the names of all visible banners, so two at a time would show up as a wrong string.
    /// </summary>
    static string Shown => string.Join(' ', banners.Where(name => PlayTarget.Shows("NoticeLeft/" + name)));

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Each entry between the commas belongs to one count. In the first row 4 missing shows
    /// nothing, 2 shows FewLeft/2, the second 2 nothing, 1 shows LastOne, and the second 1 nothing.
    /// In the third row the jump from 6 to 1 goes straight to LastOne.
    /// </summary>
    [Theory]
    [InlineData(10, "4 2 2 1 1", ",FewLeft/2,,LastOne,")]
    [InlineData(30, "6 5 4", ",FewLeft/5,")]
    [InlineData(10, "6 1 1", ",LastOne,")]
    public void The_last_goal_is_announced_once_for_few_and_once_for_one(int pieces, string missing, string expected)
    {
        var goal = OnlyGoal(pieces);
        Assert.Equal(expected, string.Join(',', missing.Split(' ').Select(count =>
        {
            // Clears the banner of the previous count, as a new one is dropped while another
            // shows.
            stage.Frames(BANNER_FRAMES);
            goal.Leave(int.Parse(count));
            Rest();
            return Shown;
        })));
    }

    /// <summary>
    /// Praise takes 15 pieces and 3 matches; 14 pieces or 2 matches earn none. The words change
    /// above 30, 45 and 60 pieces, so 30 is still Good and 31 is Great. With no move left, even 20
    /// pieces and 4 matches stay without a word.
    /// </summary>
    [Theory]
    [InlineData(15, 3, 5, "Good"), InlineData(14, 3, 5, ""), InlineData(15, 2, 5, ""), InlineData(20, 4, 0, "")]
    [InlineData(30, 3, 5, "Good"), InlineData(31, 3, 5, "Great"), InlineData(46, 3, 5, "Awesome"), InlineData(61, 3, 5, "Fantastic")]
    public void A_great_move_is_praised_unless_it_was_the_last(int pieces, int matches, int movesLeft, string word)
    {
        var direct = EntitySystem.Get<StagePlayDirect>()!;
        stage.Trial.Stage.ConsumeActionCount(stage.Trial.Stage.RemainActionCount - movesLeft);
        // The events go to this one receiver, so pieces and matches can be counted without
        // destroying a tile.
        for (var i = 0; i < pieces; i++) GameSystem.DispatchTo(direct, new Tile.DestroyBegined());
        for (var i = 0; i < matches; i++) GameSystem.DispatchTo(direct, new Match.Complete());
        Rest();
        Assert.Equal(word, Shown);
    }

    [Fact]
    public void A_banner_that_comes_while_another_shows_is_dropped()
    {
        // A count of 20 lies between 15 and 30 and therefore stands for Good.
        new StagePlayDirect.Compliment { Count = 20 }.Dispatch();
        new StagePlayDirect.LastOne().Dispatch();
        Assert.Equal("Good", Shown);
        stage.Frames(BANNER_FRAMES);
        Assert.Equal("", Shown);
    }

    [Fact]
    public void The_eraser_is_pointed_out_for_the_last_piece_when_three_moves_are_left()
    {
        var calls = new FocusCounter();
        GameSystem.Dispatcher.RegisterMethods(calls);
        OnlyGoal(10).Leave(1);
        Rest();
        // Four moves left must not trigger the hint yet; the single move consumed below brings the
        // count to three.
        stage.Trial.Stage.ConsumeActionCount(stage.Trial.Stage.RemainActionCount - 4);
        Assert.Equal(0, calls.Count);
        stage.Trial.Stage.ConsumeActionCount(1);
        Assert.Equal(1, calls.Count);
    }

    /// <summary>
    /// The hint starts at stage 17 for Ziriz and at stage 21 for Vudivu; one stage earlier no tool
    /// is named.
    /// </summary>
    [Theory]
    [InlineData(PartnerCharacter.Ziriz, 16, ""), InlineData(PartnerCharacter.Ziriz, 17, "Scissors")]
    [InlineData(PartnerCharacter.Vudivu, 20, ""), InlineData(PartnerCharacter.Vudivu, 21, "Hammer")]
    public void The_last_cell_to_dye_is_for_the_partners_own_tool(PartnerCharacter partner, int number, string tool)
    {
        var calls = new FocusCounter();
        GameSystem.Dispatcher.RegisterMethods(calls);
        // Changes the data of the stage already running, so one board serves all partners and
        // numbers.
        var play = stage.Domain.StageData.PlayInfo;
        (play.Partner, play.StageNumber) = (partner, number);
        OnlyGoal(10, ObjectiveType.Dye).Leave(1);
        Rest();
        stage.Trial.Stage.ConsumeActionCount(stage.Trial.Stage.RemainActionCount - 3);
        // The zero makes sure that the eraser is not pointed out in place of the partner's tool.
        Assert.Equal((0, tool), (calls.Count, calls.OwnTool));
    }

    [Fact]
    public void The_counter_of_an_event_climbs_by_one_for_each_butterfly()
    {
        var panel = new ItemCountPanel(ItemCountPanel.CountType.Butterfly);
        panel.Setup();
        GameSystem.DispatchTo(panel, new StageEnterDirect.BoosterDeployed());
        // The record jumps by 3 at once, before any flight starts, yet the panel has to show the
        // steps between.
        UserRecord.Increase(UserRecordType.UseButterfly, 3);
        for (var i = 0; i < 3; i++) GameSystem.DispatchTo(panel, new ButterflyBomb.FlightStart());
        // Reads the text after every single frame and keeps each value once, in order of
        // appearance. A counter that jumped from 0 to 3 would give a shorter list.
        var shown = Enumerable.Range(0, 60).Select(_ =>
        {
            stage.Frames(1);
            return RunningGame.TextOf("ItemCountPanel/ValueText");
        }).Distinct().ToList();
        // Comes before the assertion, which would skip it by throwing.
        panel.Cleanup();
        Assert.Equal(["0", "1", "2", "3"], shown);
    }

    [Fact]
    public void The_counter_of_an_event_gets_dark_with_the_other_panels()
    {
        var panel = new ItemCountPanel(ItemCountPanel.CountType.Butterfly);
        panel.Setup();
        GameSystem.DispatchTo(panel, new StageEnterDirect.BoosterDeployed());
        var board = PlayTarget.Find("ItemCountPanel/Board")!.GetComponent<CanvasGroup>()!;
        // The board takes what the darkness leaves: 1 - 0.8 = 0.2.
        GameSystem.DispatchTo(panel, new Focusing.FocusingUpdate { Alpha = 0.8f });
        var alphaInTheDark = board.Alpha;
        GameSystem.DispatchTo(panel, new Focusing.FocusingEnd());
        panel.Cleanup();
        Assert.Equal(0.2f, alphaInTheDark, tolerance: 0.01f);
        Assert.Equal(1, board.Alpha);
    }

    /// <summary>
    /// Removes the stage's own goals first, as their missing pieces would count beside those of the
    /// new one.
    /// </summary>
    static PlainGoal OnlyGoal(int pieces, ObjectiveType type = ObjectiveType.Color)
    {
        foreach (var objective in EntitySystem.GetSnapshotList<Objective>()) objective.Cleanup();
        var goal = new PlainGoal();
        goal.Setup(new ObjectiveInfo(type, (int)TileColor.Red, pieces));
        return goal;
    }

    void Rest()
    {
        stage.Trial.Stage.WaitIdle();
        stage.Frames(1);
    }

    /// <summary>
    /// A goal without targets on the board, so its count changes by Leave alone: with 10 pieces,
    /// Leave(4) sets 6 as collected.
    /// </summary>
    sealed class PlainGoal : Objective
    {
        public void Leave(int missing) => CollectedCount = ObjectiveCount - missing;

        protected override void FindTargets() { }
    }

    /// <summary>
    /// Counts the calls for the eraser and keeps the name of the last other tool called. It hears
    /// nothing until it is registered with the dispatcher.
    /// </summary>
    sealed class FocusCounter
    {
        public int Count { get; private set; }
        public string OwnTool { get; private set; } = "";

        [Handler] void Handler(EraserButton.FocusingCall call) => Count++;
        [Handler] void Handler(ScissorsButton.FocusingCall call) => OwnTool = "Scissors";
        [Handler] void Handler(HammerButton.FocusingCall call) => OwnTool = "Hammer";
    }
}
