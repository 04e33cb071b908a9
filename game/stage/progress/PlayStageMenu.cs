/*
 * Draws the button from SyncResources.StageNumber and sends the player on to a stage. A click and
 * PlayCurrentStageCall both end in OpenCurrentStage, which either dispatches an OpenStageCall for
 * the main group or, with all main stages cleared, offers the runway through a dialog. The look is
 * drawn at setup and again on CurrentStageUpdated, so code that changes the stage number in the
 * town must send that message.
 */
using System.Collections;

namespace Varnok;

/// <summary>The town's button for the next main stage. After the last one, it leads to the runway stages.</summary>
public class PlayStageMenu : BottomMenuEntity
{
    const string PATH = "UIRoot/TownMenuCanvas/PlayStage";

    static readonly Color greenRim = new Color32(0x1e, 0x67, 0x2f, 0xff);

    [SceneObject(PATH)] public override RectTransform RectTr { get; set; } = null!;
    [SceneObject(PATH)] public override Button Button { get; set; } = null!;
    [SceneObject(PATH + "/Text")] readonly Text label = null!;
    [SceneObject(PATH + "/StageText")] readonly Text stageText = null!;
    [SceneObject(PATH + "/RunwayIcon")] readonly RectTransform runwayIconTr = null!;
    [SceneObject(PATH + "/HardLevelFrame")] readonly RectTransform hardLevelFrame = null!;
    [SceneObject(PATH + "/InfiniteItem")] readonly RectTransform infiniteItemTr = null!;

    [Injection] readonly StageProgressModule stageProgressModule = null!;
    [Managed] Chore? infiniteBoosterChore;

    /// <summary>Does the same as a click on the button, even while the button is hidden.</summary>
    public class PlayCurrentStageCall : MessageBase;

    /// <summary>Sent when the player's stage number has changed while the town is shown.</summary>
    public class CurrentStageUpdated : MessageBase;

    public override MenuType MenuType => MenuType.PlayStage;

    protected override bool OnSetup()
    {
        UpdateVisual();
        return base.OnSetup();
    }

    protected override void OnRefreshVisible()
    {
        // Cancelled first, as a refresh can come while the button is already visible, and two
        // chores would then switch the same icons. A hidden button is left with none running.
        infiniteBoosterChore.SafeCancel();
        if (IsVisible) infiniteBoosterChore = Chore.Execute(TownUtility.RotatedInfiniteBoosterNoticeChore(infiniteItemTr));
    }

    void UpdateVisual()
    {
        var hasStage = !stageProgressModule.AreMainStagesCleared;
        stageText.Value = $"{SyncResources.StageNumber}";
        stageText.SetActive(hasStage);
        label.SetActive(hasStage);
        runwayIconTr.SetActive(!hasStage);
        // The stage is looked up only while there is one left to play; otherwise the button counts
        // as not hard, which also resets the frame and both rims.
        var isHard = hasStage && GameDB.IsDifficultStage(GameDB.FindStage(SyncResources.StageNumber, StagePlayInfo.MAIN_GROUP));
        hardLevelFrame.SetActive(isHard);
        StageLook.ShowRim(label, isHard, greenRim);
        StageLook.ShowRim(stageText, isHard, greenRim);
    }

    IEnumerator OpenCurrentStage()
    {
        if (stageProgressModule.AreMainStagesCleared)
        {
            // The server may announce new stages at the login.
            var login = ConnectionModule.WaitForLoginReturn(allowInputIfSuccess: true);
            yield return login;
            // A login that doesn't succeed ends the attempt here, so neither a stage nor the
            // runway offer follows.
            if (!login.Value) yield break;
        }
        // Asked a second time because the login above may have changed the answer: with new stages
        // the player goes straight to the next one instead of the runway.
        if (stageProgressModule.AreMainStagesCleared) yield return OfferRunway();
        else new StageSelectionCanvasController.OpenStageCall { StageNumber = SyncResources.StageNumber, Group = StagePlayInfo.MAIN_GROUP }.Dispatch();
    }

    IEnumerator OfferRunway()
    {
        // Comes before the dialog, because PlayRepeatStageMenu checks IsRepeatStageUnlocked before
        // it opens a stage.
        stageProgressModule.CheckRepeatStageUnlock();
        var content = I18N.GetText("desc_levelAllClear_03") + "\n" + I18N.GetText("desc_levelAllClear_04");
        var dialog = ClosableDialog.Show(I18N.GetText("desc_levelAllClear_01"), content, I18N.GetText("btn_startRunwayLevel"),
            "UI/AllClearDialog", DialogOptions.AutoClose);
        yield return dialog.WaitForClose();
        // Leads to the runway's progress dialog, not directly to a stage; the player confirms once
        // more there.
        if (dialog.IsConfirmed) new PlayRepeatStageMenu.PlayCurrentStageCall().Dispatch();
    }

    [Handler("TownMenuCanvas/PlayStage", ChoreScheme.SingleManaged)]
    IEnumerator Handler(InputAssistant.Clicked msg)
    {
        if (!AcceptClick()) yield break;
        new TownTutorial.FinishCall { Kind = TownTutorial.Kind.StagePlayButtonFocusStartForced }.Dispatch();
        yield return OpenCurrentStage();
    }

    /// <summary>
    /// Skips AcceptClick and the end of the tutorial step, which belong to a real click only.
    /// </summary>
    [Handler(ChoreScheme.SingleManaged)]
    IEnumerator Handler(PlayCurrentStageCall call) => OpenCurrentStage();

    [Handler] void Handler(CurrentStageUpdated msg) => UpdateVisual();
}
