using System.Collections;

namespace Workbench;

/// <summary>The steps at the board. They choose moves themselves, as a script can't know which pieces fall in.</summary>
static class StageSteps
{
    static StageDomain? Domain => GameSystem.FindDomain<StageDomain>();

    /// <summary>"enter 12": goes straight to the board of that main stage, from the town or from another stage.</summary>
    [PlayStep("enter")]
    static PlayAction Enter(PlayLine line) =>
        int.TryParse(line.Rest, out var number) && number > 0 ? play => Enter(play, number) : throw line.Wants("the number of a stage");

    /// <summary>"ready": waits until the player may move, after the entrance or anything else.</summary>
    [PlayStep("ready")]
    static PlayAction Ready(PlayLine line) => line.Bare(UntilPlayerMayMove);

    [PlayStep("moves")]
    static PlayAction Moves(PlayLine line) =>
        line.Rest == "all" ? play => Move(play, int.MaxValue)
        : int.TryParse(line.Rest, out var count) && count > 0 ? play => Move(play, count)
        : throw line.Wants("a number, or all");

    [PlayStep("win")]
    static PlayAction Win(PlayLine line) => line.Bare(play => End(play, _ => new Stage.DevForceFinish { Success = true }.Dispatch()));

    /// <summary>"lose": lets the moves run out.</summary>
    [PlayStep("lose")]
    static PlayAction Lose(PlayLine line) => line.Bare(play => End(play, stage => stage.ConsumeActionCount(stage.RemainActionCount)));

    static IEnumerator Enter(PlayRunner play, int number)
    {
        var info = StagePlayInfo.CreateFrom(StagePlayInfo.MAIN_GROUP, number) ?? throw new UsageException($"There is no stage {number}");
        new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = info }.Dispatch();
        yield return play.Until(() => EntitySystem.Get<StageData>()?.PlayInfo.StageNumber == number, $"stage {number} does not begin");
        yield return UntilPlayerMayMove(play);
    }

    static IEnumerator End(PlayRunner play, Action<Stage> end)
    {
        yield return UntilPlayerMayMove(play);
        end(Domain!.Stage);
        yield return null;
    }

    static IEnumerator UntilPlayerMayMove(PlayRunner play) => play.Until(
        () => EntitySystem.Get<Stage>() is { IsStable: true, IsFinished: false } && StageInputModule.IsEnabled, "no board takes a move");

    /// <summary>Makes moves, until the last one has begun or the stage is over. Those that a lesson demands count, too.</summary>
    internal static IEnumerator Move(PlayRunner play, int count)
    {
        yield return UntilPlayerMayMove(play);
        var domain = Domain!;
        play.Obstacle = "the board takes no move";
        for (var last = domain.TurnCounter.CurrentTurn + (long)count; domain.TurnCounter.CurrentTurn < last && !domain.Stage.IsFinished;)
        {
            yield return null;
            if (domain.StageTutorial.ShownStep is { } step)
            {
                yield return LessonSteps.FollowStep(play, step);
                continue;
            }
            if (!domain.Stage.IsStable || !StageInputModule.IsEnabled || domain.Adviser.GetBestPlay() is not var (cell, dir)) continue;
            var turn = domain.TurnCounter.CurrentTurn;
            yield return LessonHand.Move(domain, cell, dir);
            if (domain.TurnCounter.CurrentTurn > turn) play.BePatient();
        }
    }
}
