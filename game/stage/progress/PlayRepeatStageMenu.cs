using System.Collections;

namespace Varnok;

/// <summary>The town's button for the runway stages. It is visible while they are open, and shows the time that is left.</summary>
public class PlayRepeatStageMenu : BottomMenuEntity
{
    /// <summary>The number of stages in a group. After the last one, the first is played again.</summary>
    public const int STAGES_IN_GROUP = 100;

    const string PATH = "UIRoot/TownMenuCanvas/PlayRepeatStage";

    /// <summary>The width of the clock and the border beside the time, in canvas units.</summary>
    const float TIMER_MARGIN = 60;

    [SceneObject(PATH)] public override RectTransform RectTr { get; set; } = null!;
    [SceneObject(PATH)] public override Button Button { get; set; } = null!;
    [SceneObject(PATH + "/Timer")] readonly RectTransform timerRectTr = null!;
    [SceneObject(PATH + "/Timer/Text")] readonly Text timerText = null!;

    [Injection] readonly StageProgressModule stageProgressModule = null!;
    [Managed] Chore updateValueChore = null!;

    /// <summary>Shows the progress. Only one of these may run at a time, because two would give each gift twice.</summary>
    [Managed] Chore? offerChore;

    /// <summary>Does the same as a click on the button, even while the button is hidden.</summary>
    public class PlayCurrentStageCall : MessageBase;

    /// <summary>Sent when the player was asked about a runway stage, but none starts.</summary>
    public class RunwayLevelPopupFinished : MessageBase;

    /// <summary>The number of the next runway stage within its group, counted from 1.</summary>
    public static int CurrentStageNumber => (BasicStorage.RepeatStageCurrent - 1) % STAGES_IN_GROUP + 1;

    public override MenuType MenuType => MenuType.PlayRepeatStage;

    /// <summary>Tells that a stage which was asked for doesn't start; does nothing if the group isn't one of the runway.</summary>
    public static void TellNothingStarts(string group)
    {
        if (group.Contains("Repeat", StringComparison.Ordinal)) new RunwayLevelPopupFinished().Dispatch();
    }

    protected override bool OnSetup()
    {
        updateValueChore = Chore.Create(UpdateTimer);
        timerRectTr.SetActive(false);
        CheckVisibleCondition = visible => visible && stageProgressModule.IsRepeatStageUnlocked;
        return base.OnSetup();
    }

    /// <summary>Starts or stops the timer, even when the button appears or disappears without its animation.</summary>
    protected override void OnRefreshVisible()
    {
        updateValueChore.CancelIfNotOnStack();
        if (IsVisible) updateValueChore.Execute();
    }

    IEnumerator UpdateTimer()
    {
        while (true)
        {
            var remaining = stageProgressModule.RemainTimeForRepeatStage;
            timerRectTr.SetActive(remaining != TimeSpan.MaxValue);
            if (remaining != TimeSpan.MaxValue)
            {
                TextExForLocalize.SetLocalizedTimeSpan(timerText, remaining);
                timerRectTr.SizeDelta = timerRectTr.SizeDelta with { X = timerText.PreferredWidth + TIMER_MARGIN };
            }
            if (remaining.TotalSeconds < 1) break;
            yield return WaitFor.Seconds(1);
        }
        yield return WaitFor.Seconds(0.5f);
        SetVisible(nameof(MenuType.PlayRepeatStage), value: false, forced: false, instant: false);
    }

    void Offer()
    {
        if (offerChore is not { IsExecuting: true }) offerChore = Chore.Execute(ShowProgress);
    }

    IEnumerator ShowProgress()
    {
        var dialog = RunwayProgressDialog.Show();
        yield return dialog.CatchUp();
        yield return dialog.WaitForClose();
        if (dialog.IsStartWanted) yield return OpenStage();
        else new RunwayLevelPopupFinished().Dispatch();
    }

    IEnumerator OpenStage()
    {
        if (stageProgressModule.IsRepeatStageUnlocked)
        {
            new StageSelectionCanvasController.OpenStageCall
            {
                StageNumber = CurrentStageNumber,
                Group = BasicStorage.RepeatStageGroup!,
                FallbackGroup = StageProgressModule.DEFAULT_REPEAT_GROUP,
            }.Dispatch();
            yield break;
        }
        var title = I18N.GetText("desc_timeOver");
        yield return ClosableDialog.Show(title, I18N.GetText("desc_levelClosed"), I18N.GetText("btn_ok"), DialogOptions.AutoClose).WaitForClose();
        new RunwayLevelPopupFinished().Dispatch();
    }

    [Handler("TownMenuCanvas/PlayRepeatStage")]
    void Handler(InputAssistant.Clicked msg)
    {
        if (AcceptClick()) Offer();
    }

    [Handler] void Handler(PlayCurrentStageCall call) => Offer();
}
