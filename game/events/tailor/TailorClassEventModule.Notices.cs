using System.Collections;

namespace Varnok;

// The part of the module with the cutscenes and dialogs of the class.
public partial class TailorClassEventModule
{
    const string START_CUTSCENE = "tc_tailorClass_Start", END_CUTSCENE = "tc_tailorClass_Expiration";

    /// <summary>Shows the beginning or end of a class; succeeds when something was shown.</summary>
    public class OpenDialogReq : SuccessRequestBase
    {
        public bool FinishOnly, FromMenu;
    }

    /// <summary>Shows the dialog that explains the class.</summary>
    /// <param name="fromProgress">Whether the player is about to start a stage, so that the dialog doesn't offer one.</param>
    public IEnumerator NoticePopup(bool fromProgress)
    {
        var offersStage = !IsFlowerClass && !fromProgress;
        var dialog = TemplateDialog.Show(IsFlowerClass ? "UI/HappyEasterInfoDialog" : "UI/TailoringClassInfoDialog", EventNotices.INFO_OPTIONS);
        dialog.SetTimerChore(Chore.Execute(EventTimer.Run(dialog.Tr.FindChildByPath<Text>("Frame/Timer/Time")!, GetRemainTime)));
        dialog.Tr.FindChildByPath<UILocalize>("OkButton/Text")!.SetText(offersStage ? "btn_startGame" : "btn_ok");
        for (var kind = 1; IsFlowerClass && kind <= REWARD_COUNT; kind++) FillRewardBox(dialog.Tr.FindChildByName($"RewardBox_{kind - 1}")!, kind);
        yield return dialog.WaitForClose();
        if (offersStage && dialog.IsConfirmed) new PlayStageMenu.PlayCurrentStageCall().Dispatch();
    }

    /// <summary>Fills the box of one reward. It shows a gift if the costume is already owned or can't be drawn now.</summary>
    void FillRewardBox(Transform box, int kind)
    {
        var wins = RewardIndexToWinCount(kind);
        var isEarned = TailorClassWinCount >= wins;
        box.SetChildActiveByName("On", !isEarned);
        box.SetChildActiveByName("Off", isEarned);
        TextExForLocalize.SetLocalizedFormatText(box.FindChildByName<Text>("Text")!, "desc_countWin01", wins);

        var costumes = GameSystem.FindModule<CostumeThumbnailModule>() == null ? [] : EventRewards.NewCostumes(RewardOf(kind));
        var image = box.FindChildByPath<Image>("On/Costume")!;
        image.SetActive(false);
        box.SetChildActiveByPath("On/Gift", costumes.Count == 0);
        if (!isEarned && costumes.Count > 0) Chore.Execute(SetCostumeChore(image, costumes[0]));
    }

    static IEnumerator SetCostumeChore(Image image, CostumeItem costumeItem) => CostumeThumbnailModule.ShowOn(image, costumeItem);

    [RequestHandler]
    IEnumerator Handler(OpenDialogReq request)
    {
        if (!request.FromMenu) eventInfo = eventScheduleModule.GetActiveEvent(EVENT_TYPE);
        if (!request.FromMenu && UpdateEvent(request.FinishOnly))
        {
            yield return EventNotices.PlayCutscene(END_CUTSCENE, this);
            yield return EventNotices.Tell("desc_clothMeasurementEnd_1", "desc_clothMeasurementEnd_2", DialogOptions.AutoClose);
            request.Success = true;
        }

        var isNew = IsEventOn() && !BasicStorage.TailorClassPopupShown;
        if (isNew && !request.FinishOnly) yield return EventNotices.PlayCutscene(START_CUTSCENE, this);
        if (isNew || request.FromMenu)
        {
            BasicStorage.TailorClassPopupShown = true;
            StorageModule.SaveNow<BasicStorage>();
            yield return NoticePopup(fromProgress: false);
            request.Success = true;
        }
        request.Reply();
    }
}
