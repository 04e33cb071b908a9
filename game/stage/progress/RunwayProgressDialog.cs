/*
 * Replays the runway stages cleared since the player last looked, one level at a time, and then
 * lets the player start the next. PlayRepeatStageMenu calls Show, runs CatchUp, waits for the
 * close and reads IsStartWanted. The saved RepeatStageLast is the level shown so far and
 * RepeatStageCurrent the next stage to play; the gap between them is what CatchUp works off. A
 * second chore counts down the time that is left.
 */
using System.Collections;

namespace Varnok;

/// <summary>Shows the progress on the runway and its gifts. The button starts the next runway stage.</summary>
public class RunwayProgressDialog : ClosableDialog
{
    const float STEP_SECONDS = 0.3f;

    [Managed] Chore? timerChore;
    ProgressBar progress = null!;
    RectTransform markerTr = null!;

    public override string TemplateName => "UI/BonusLevelProgressDialog";

    /// <summary>Whether the player wants to start the stage. Stays valid after the dialog has closed, while gifts are shown.</summary>
    public bool IsStartWanted { get; private set; }

    static StageProgressModule Runway => GameSystem.FindModule<StageProgressModule>()!;
    static bool IsAtEnd => BasicStorage.RepeatStageLast >= RunwayGift.LastLevel;

    /// <summary>Whether the dialog is still open, so that its nodes can be used.</summary>
    bool IsOnShow => IsInitialized && !IsClose;

    public static RunwayProgressDialog Show()
    {
        var dialog = new RunwayProgressDialog
        {
            Title = I18N.GetText("desc_specialLevel_01"),
            OkButton = I18N.GetText("btn_start"),
            Options = DialogOptions.AutoClose | DialogOptions.CancelWhenTouchOutside,
        };
        DialogModule.Show(dialog);
        return dialog;
    }

    /// <summary>Moves the bar on by the stages cleared since the last time, and gives their gifts even if the dialog closes.</summary>
    public IEnumerator CatchUp()
    {
        // Also ends when the dialog closes before it has opened; otherwise the gifts would wait
        // forever.
        yield return WaitFor.Condition(() => IsOpened || !IsOnShow);
        // With RepeatStageLast 2 and RepeatStageCurrent 4, level 3 is handled, with its gift of
        // 200 coins. Then 3 + 1 is no longer below 4 and the loop ends. It relies on Reach to
        // raise RepeatStageLast.
        while (!IsAtEnd && BasicStorage.RepeatStageLast + 1 < BasicStorage.RepeatStageCurrent)
        {
            var level = BasicStorage.RepeatStageLast + 1;
            yield return MoveBar(level);
            if (RunwayGift.At(level) is { } gift) yield return gift.Present().WaitForClose();
            Runway.Reach(level);
            // Must follow Reach, because IsGiven compares the gift's level with RepeatStageLast;
            // drawn earlier, the box would still look closed.
            if (IsOnShow) ShowState();
        }
        // The marker is active only if the end wasn't yet reached at setup, so it shrinks just
        // once, right after the last level.
        if (IsAtEnd && IsOnShow && markerTr.Node.ActiveSelf) yield return ShrinkMarker();
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        progress = Tr.FindChildByPath<ProgressBar>("Progress")!;
        markerTr = Tr.FindChildByPath<RectTransform>("Progress/Marker")!;
        // Undoes ShrinkMarker, which leaves the scale at zero in x and y.
        markerTr.LocalScale = Vector3.One;
        markerTr.SetActive(!IsAtEnd);
        ShowState();
        timerChore = Chore.Execute(CountDown);
        return true;
    }

    void ShowState()
    {
        // Capped, since RepeatStageLast may lie beyond the last gift, and the bar would then run
        // past its end.
        ShowBar(Math.Min(BasicStorage.RepeatStageLast, RunwayGift.LastLevel));
        SetTextId("ContentText", IsAtEnd ? "desc_levelAllClear_04" : "desc_specialLevel_02");
        foreach (var gift in RunwayGift.All)
        {
            Tr.FindChildByPath($"Progress/Arrow{gift.Step}").SetActive(!gift.IsGiven);
            Tr.FindChildByPath($"Rewards/Reward{gift.Step}")!.ShowOnlyChild(gift.IsGiven ? "Open" : "Closed");
        }
    }

    void ShowBar(float level)
    {
        // Level 3 of 15 gives 0.2, which is both the fill and the marker's horizontal anchor. The
        // text cuts off fractions, so it changes only when a level is complete.
        progress.Value = level / RunwayGift.LastLevel;
        markerTr.AnchorMin = markerTr.AnchorMax = new(progress.Value, 1);
        markerTr.FindChildByPath<Text>("Text")!.Value = $"{(int)level}";
    }

    IEnumerator MoveBar(int level)
    {
        for (var time = TimeTracker.Create(STEP_SECONDS); !time.IsIntervalOver && IsOnShow;)
        {
            ShowBar(level - 1 + time.IntervalRate01);
            yield return WaitFor.Update();
        }
        // The last frame may stop short of the full step, so the exact level is set here. A closed
        // dialog skips this, and CatchUp goes on without the bar.
        if (IsOnShow) ShowBar(level);
    }

    IEnumerator ShrinkMarker()
    {
        // The dialog was hidden while the last gift was shown, and may still be on its way back.
        yield return WaitFor.Condition(() => !IsOnShow || IsInteractable);
        if (!IsOnShow) yield break;
        yield return TweenAnimation.Play(TweenAnimation.Scale(markerTr, Vector3.One, Vector3.UnitZ, STEP_SECONDS, Easing.BackIn));
        markerTr.SetActive(false);
    }

    IEnumerator CountDown()
    {
        var timer = Tr.FindChildByPath("Time")!;
        // TimeSpan.MaxValue stands for no time limit. In that case, and with less than a second
        // left, the clock is hidden and the chore ends.
        while (Runway.RemainTimeForRepeatStage is { TotalSeconds: >= 1 } remaining && remaining != TimeSpan.MaxValue)
        {
            timer.SetActive(true);
            TextExForLocalize.SetLocalizedTimeSpan(timer.FindChildByPath<Text>("Time")!, remaining);
            yield return WaitFor.Seconds(1);
        }
        timer.SetActive(false);
    }

    static void Preview(int step)
    {
        SoundModule.PlaySound("ButtonClick");
        RunwayGift.All[step - 1].Preview();
    }

    /// <summary>
    /// Other dialogs' confirmations arrive here too, so the sender is compared; once true, the
    /// value stays true.
    /// </summary>
    [Handler]
    void Handler(Confirmed msg) => IsStartWanted |= msg.Dialog == this;

    [Handler("./Reward1")] void Handler_Reward1(InputAssistant.Clicked msg) => Preview(step: 1);
    [Handler("./Reward2")] void Handler_Reward2(InputAssistant.Clicked msg) => Preview(step: 2);
    [Handler("./Reward3")] void Handler_Reward3(InputAssistant.Clicked msg) => Preview(step: 3);
}
