using System.Collections;

namespace Workbench;

/// <summary>The steps around the end of a stage.</summary>
static class ShowSteps
{
    const string SUMMARY = "StageResult/TapMessageText", TOUCH = "StageResult/TouchResult";
    const float SECONDS_BETWEEN_TRIES = 0.7f;

    /// <summary>The most seconds that a bonus phase may take, as nobody skips it here.</summary>
    const float LONGEST_BONUS_PHASE = 240;

    static AppStateModule States => GameSystem.FindModule<AppStateModule>()!;

    /// <summary>"leave": goes from a stage to the town by clicks: gives up, declines offers, skips, and takes what was won.</summary>
    [PlayStep("leave")]
    static PlayAction Leave(PlayLine line) => line.Bare(GoToTown);

    /// <summary>"speed 100": makes game time run so much faster.</summary>
    [PlayStep("speed")]
    static PlayAction Speed(PlayLine line) =>
        line.Numbers() is [> 0 and var scale] ? _ => PlayRoutine.Once(() => Time.Scale = scale) : throw line.Wants("a factor");

    /// <summary>
    /// "tour 1 80 [STRIDE]": plays each of these main stages with all three boosters, from the town through its entrance and its whole end,
    /// and back. The coins that the summary shows must be the ones that are paid.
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
        // Escape declines a dialog, puts a tool away or opens the menu, whichever is possible.
        return way != null ? Hand.Click(PlayTarget.Centre(way)) : Hand.Press(KeyCode.Escape);
    }
}
