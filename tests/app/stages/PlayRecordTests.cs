namespace Tessaly.Tests;

/// <summary>Tests what the game remembers of a player's wins and losses, and how it helps after several losses.</summary>
public sealed class PlayRecordTests : IDisposable
{
    readonly RunningStage running = new();
    readonly Action putBack = StagePlayStateModule.RememberRecords();

    public PlayRecordTests()
    {
        StagePlayStateModule.ContinuousStageSuccessCount = 0;
        StagePlayStateModule.ContinuousStageFailCount = StagePlayStateModule.ContinuousStageFailCountTodayWithoutGiveUp = 0;
        StagePlayStateModule.ReserveGiveUp = false;
        GameSystem.RegisterModule(new StagePlayStateModule(), null, ModulePriority.Default);
    }

    static (int Wins, int Losses, int LossesToday) Rows =>
        (StagePlayStateModule.ContinuousStageSuccessCount, StagePlayStateModule.ContinuousStageFailCount, StagePlayStateModule.ContinuousStageFailCountTodayWithoutGiveUp);

    public void Dispose()
    {
        GameSystem.UnregisterModule<StagePlayStateModule>();
        putBack();
        running.Dispose();
    }

    /// <param name="plays">The stages with their results: won (W), lost (L), given up (G) or closed together with the game (K).</param>
    [Theory]
    [InlineData("1W 2W", 2, 0, 0)]
    [InlineData("1W 1L 1L", 0, 2, 2)]
    [InlineData("1L 1L 1G", 0, 3, 0)]
    [InlineData("1L 1L 2L", 0, 1, 1)]
    [InlineData("1W 1K", 0, 1, 0)]
    public void Wins_and_losses_come_in_rows(string plays, int wins, int losses, int lossesToday)
    {
        foreach (var play in plays.Split(' ')) Play("Main_00" + play[0], play[1]);
        Assert.Equal((wins, losses, lossesToday), Rows);
    }

    [Fact]
    public void The_losses_of_yesterday_are_no_longer_todays()
    {
        Play("Main_001", 'L');
        new Execution.Focused { Focus = true }.Dispatch();
        Assert.Equal((0, 1, 1), Rows);
        foreach (var key in StashStorage.LongKeys.Keys.Where(key => key.StartsWith("LastPlayTime_", StringComparison.Ordinal)).ToList())
            StashStorage.SetDateTime(key, TimeModule.Now().AddDays(-1));
        new Execution.Focused { Focus = true }.Dispatch();
        Assert.Equal((0, 1, 0), Rows);
    }

    /// <summary>The stage has 14 moves; nothing of its goal is reached.</summary>
    [Theory]
    [InlineData(7, "Tier0")]
    [InlineData(8, "Tier1")]
    [InlineData(12, "Tier1")]
    public void A_play_that_goes_badly_gets_easier_once_after_half_of_its_moves(int turns, string tier)
    {
        Play("Main_001", 'W');
        using var trial = new StageTrial(StagePlayInfo.CreateWithId("Main_001"));
        for (var turn = 0; turn < turns; turn++) new Judge.Burst().Dispatch();
        Assert.Equal(tier, trial.Domain.DifficultyController.DifficultyName);
    }

    static void Play(string id, char end)
    {
        using (var trial = new StageTrial(StagePlayInfo.CreateWithId(id)))
        {
            trial.Stage.ConsumeActionCount(1);
            var finish = end switch { 'W' => FinishType.Success, 'L' => FinishType.Fail, _ => FinishType.Giveup };
            if (end != 'K') new StageFinishDirect.StageTotallyFinished { FinishType = finish }.Dispatch();
        }
        // Arrives in the town, where a stage without a result counts as given up, but only once.
        for (var i = 0; i < 2; i++) new AppStateModule.StateChangeEnd { State = AppStateModule.State.Town }.Dispatch();
    }
}
