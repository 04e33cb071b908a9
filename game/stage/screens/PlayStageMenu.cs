/*
 * Runs the town button for the next main stage: it writes the stage number on it, slides it
 * between a shown and a hidden height, and answers clicks. The stage is looked up from
 * SyncResources.StageNumber for the label and again at the click, so a click follows the current
 * progress even if the label was written earlier.
 */
using System.Collections;

namespace Varnok;

/// <summary>The town's way into the next main stage.</summary>
public class PlayStageMenu : MenuEntity
{
    const float SHOW_Y = 20, HIDE_Y = -140, SHOW_DURATION = 0.3f, HIDE_DURATION = 0.15f;
    const string MAIN_GROUP = "Main";

    [SceneObject("UIRoot/TownMenuCanvas/PlayStage")] public override RectTransform RectTr { get; set; } = null!;
    [SceneObject("UIRoot/TownMenuCanvas/PlayStage")] public override Button Button { get; set; } = null!;
    [SceneObject("UIRoot/TownMenuCanvas/PlayStage/StageText")] readonly Text stageText = null!;

    /// <summary>None for whoever has won them all.</summary>
    static StagePlayInfo? Next => StagePlayInfo.CreateFrom(MAIN_GROUP, SyncResources.StageNumber);

    public override MenuType MenuType => MenuType.PlayStage;

    protected override bool OnSetup()
    {
        // Without a next stage the label falls back to the plain StageNumber.
        stageText.Value = $"{Next?.StageNumber ?? SyncResources.StageNumber}";
        return base.OnSetup();
    }

    protected override void Show() => Place(SHOW_Y);
    protected override void Hide() => Place(HIDE_Y);
    protected override IEnumerator ShowAnimation() => Move(HIDE_Y, SHOW_Y, SHOW_DURATION, Easing.BackOut);
    protected override IEnumerator HideAnimation() => Move(SHOW_Y, HIDE_Y, HIDE_DURATION, Easing.Linear);

    /// <summary>
    /// Halfway through the linear hide, Y is Lerp(20, -140, 0.5) = -60. The last Place is needed
    /// because the loop can end before a frame has reached the exact target.
    /// </summary>
    IEnumerator Move(float from, float to, float seconds, Func<float, float> easing)
    {
        for (var time = TimeTracker.Create(seconds); !time.IsIntervalOver;)
        {
            Place(float.Lerp(from, to, easing(time.IntervalRate01)));
            yield return WaitFor.Update();
        }
        Place(to);
    }

    void Place(float y) => RectTr.AnchoredPosition = RectTr.AnchoredPosition with { Y = y };

    [Handler("TownMenuCanvas/PlayStage")]
    void Handler(InputAssistant.Clicked msg)
    {
        if (!IsVisible) return;
        SoundModule.PlaySound("ButtonClick");
        SelectedMsg.Dispatch();
        if (Next is { } info) new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = info }.Dispatch();
        else BasicDialog.Show(I18N.GetText("desc_levelAllClear_01"), I18N.GetText("btn_ok"), DialogOptions.AutoClose);
    }
}
