using System.Collections;

namespace Workbench;

/// <summary>The steps around the end of a stage.</summary>
static class ShowSteps
{
    const string SUMMARY = "StageResult/TapMessageText", TOUCH = "StageResult/TouchResult";
    const float SECONDS_BETWEEN_TRIES = 0.7f;

    /// <summary>The bonus phase may take long; nobody skips it here.</summary>
    const float LONGEST_BONUS_PHASE = 240;

    static AppStateModule States => GameSystem.FindModule<AppStateModule>()!;

    /// <summary>From wherever in a stage to the town, by the screen's own controls: it gives up, declines, skips and takes what is won.</summary>
    [PlayStep("leave")]
    static PlayAction Leave(PlayLine line) => line.Bare(GoToTown);

    /// <summary>"speed 100": game time runs so much faster.</summary>
    [PlayStep("speed")]
    static PlayAction Speed(PlayLine line) =>
        line.Numbers() is [> 0 and var scale] ? _ => PlayRoutine.Once(() => Time.Scale = scale) : throw line.Wants("a factor");

    /// <summary>
    /// "tour 1 80 [STRIDE]": each of these main stages from the town, with all three boosters, through its entrance and its whole
    /// success sequence, and back. The coins that the summary shows must be those that are paid.
    /// </summary>
    [PlayStep("tour")]
    static PlayAction Tour(PlayLine line) => line.Numbers() switch
    {
        [>= 1 and var first, var last] => play => Tour(play, (int)first, (int)last, stride: 1),
        [>= 1 and var first, var last, >= 1 and var stride] => play => Tour(play, (int)first, (int)last, (int)stride),
        _ => throw line.Wants("the first and the last stage, and perhaps a stride")
    };

    static IEnumerator Tour(PlayRunner play, int first, int last, int stride)
    {
        for (var number = first; number <= last; number += stride)
        {
            play.BePatient();
            var info = StagePlayInfo.CreateFrom(StagePlayInfo.MAIN_GROUP, number) ?? throw new UsageException($"There is no stage {number}");
            info.UseBooster1 = info.UseBooster2 = info.UseBooster3 = true;
            new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = info }.Dispatch();
            yield return StageSteps.Move(play, count: 1);
            new Stage.DevForceFinish { Success = true }.Dispatch();

            var began = Time.Now;
            play.BePatient(LONGEST_BONUS_PHASE);
            yield return play.Until(() => PlayTarget.Shows(SUMMARY), $"stage {number} does not come to its summary");
            var shown = int.Parse(PlayTarget.TextOf(PlayTarget.Find("StageResult/Gold")!)!.Value);
            var expected = (Coins: SyncResources.Coin + shown, Stage: number + 1);
            Console.WriteLine($"stage {number}: {shown} coins after {Time.Now - began:0} seconds");
            play.BePatient();
            yield return GoToTown(play);
            yield return play.Until(() => (SyncResources.Coin, SyncResources.StageNumber) == expected, $"stage {number} did not pay what it showed");
        }
    }

    static IEnumerator GoToTown(PlayRunner play)
    {
        while (States.CurrentState != AppStateModule.State.Town || States.IsTravelling || TransitionManager.OnTransition)
        {
            play.Obstacle = $"no way leads on from {States.CurrentState}; the dialog is {DialogModule.FocusedDialog?.ToString() ?? "none"}";
            if (EntitySystem.Get<StageSuccessScenario>() is { CurrentState: < StageSuccessScenario.State.DisplayResult }) play.BePatient();
            if (States.CurrentState == AppStateModule.State.Stage) yield return TakeNextStepOut();
            yield return PlayClock.Wait(SECONDS_BETWEEN_TRIES);
        }
    }

    static IEnumerator TakeNextStepOut()
    {
        string[] ways = ["StageQuitDialog/CancelButton", TOUCH, "StageMenuCanvas/ExitButton"];
        var way = ways.Select(PlayTarget.Find).FirstOrDefault(node => node != null && PlayTarget.Cover(node, PlayTarget.Centre(node)) == null);
        // Escape declines a dialog, puts a tool away and opens the menu.
        return way != null ? Hand.Click(PlayTarget.Centre(way)) : Hand.Press(KeyCode.Escape);
    }
}
