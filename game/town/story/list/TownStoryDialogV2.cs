/*
 * Fills in StoryDialog for a list whose rows carry a quest's type and client, and which can end
 * with a row for a finished story. ShowDialog passes a DialogShowCall to ShowAfter, its handler
 * calls OnShowCall, and OnOpening then prepares the counters, the link and the rows' shaking. The
 * progress lives in ProgressStatus, which the town's button reads as well, so ClimbProgress raises
 * that value instead of animating the bar alone.
 */
using System.Collections;

namespace Varnok;

/// <summary>The town's to-do list. For each quest, it shows who asks for it and which costumes it brings.</summary>
public class TownStoryDialogV2 : StoryDialog<ListViewTownStoryComponentV2, ListViewTownStoryDescriptionV2>
{
    const string FILTER = "CustomDialogCanvas/TownStoryDialogV2/";
    const float PROGRESS_BAR_IMAGE_MAX_SIZE = 415, SECONDS_A_PERCENT = 0.1f;

    [Template("Town/TownStoryDialogV2", CANVAS, "TownStoryDialogV2")] readonly RectTransform townStoryDialog = null!;

    public class DialogShowCall : MessageBase;
    public class DialogOpening : MessageBase;

    /// <summary>Sent when the list has closed, even if it only makes room for a quest's cutscene.</summary>
    public class DialogClosed : MessageBase;

    protected override RectTransform Root => townStoryDialog;
    protected override ListViewTownStoryV2 List => Root.FindChildByName<ListViewTownStoryV2>("TodoList")!;
    protected override Transform CloseButton => Root.FindChildByName("CloseButton")!;
    protected override Text EpisodeText => Root.FindChildByPath<Text>("EpisodeProgress/EpisodeText/Text")!;
    protected override bool HasAd => adModule.IsActive(AdKind.TodoList) && adModule.IsAvailable(AdKind.TodoList);

    public static void ShowDialog(float delay) => ShowAfter(delay, new DialogShowCall(), nameof(TownStoryDialogV2));

    protected override ListViewTownStoryDescriptionV2 Describe(QuestRow quest) => new() { QuestType = StoryQuestDB.GetQuestType(quest), ClientId = quest.Client };

    /// <summary>
    /// Adds one entry that stands for no quest, and only once all quests are cleared; otherwise the
    /// list gets nothing extra.
    /// </summary>
    protected override IEnumerable<ListViewTownStoryDescriptionV2> DescribeEnd() => StoryQuest.IsAllQuestCleared() ? [new() { IsCompleteItem = true }] : [];

    /// <summary>
    /// The fill is a plain image whose width is the progress: 60 percent gives 0.6 * 415 = 249.
    /// Only X is replaced, so the height stays as laid out.
    /// </summary>
    protected override void ShowProgress(int percent)
    {
        var fill = Root.FindChildByPath<RectTransform>("Progress/FillArea/Image")!;
        fill.SizeDelta = fill.SizeDelta with { X = percent / 100f * PROGRESS_BAR_IMAGE_MAX_SIZE };
        TextExForLocalize.SetFormatText(Root.FindChildByPath<Text>("Progress/FillArea/Text")!, "{0}%", percent);
    }

    /// <summary>
    /// Climbs one percent at a time, so the duration grows with the distance: from 40 to 45 takes
    /// five steps and about half a second of game time. If the target is already reached, it ends
    /// at once without a sound. The loop relies on SetProgressStatus really raising ProgressStatus.
    /// </summary>
    protected override IEnumerator ClimbProgress(int target)
    {
        while (ProgressStatus < target)
        {
            if (!SoundModule.IsPlaying("QuestProgress")) SoundModule.PlaySound("QuestProgress");
            SetProgressStatus(ProgressStatus + 1);
            yield return WaitFor.GameSeconds(SECONDS_A_PERCENT);
        }
    }

    protected override (RectTransform, float) AimArrowAt(ListViewTownStoryComponentV2 item) => (item.StartButton.RectTr, 0.9f);
    /// <summary>
    /// The row's index is read at the moment of the call, so call this while the row still has its
    /// place in the list.
    /// </summary>
    protected override IEnumerator Tick(ListViewTownStoryComponentV2 item) => List.PlayCheckAnimation(item.Index);
    protected override void OnClosed() => new DialogClosed().Dispatch();

    protected override void OnOpening()
    {
        ShowCounters(StatusType.None, forced: StatusType.Star);
        // The link appears only for languages that have an official page; an empty address hides
        // it.
        Root.SetChildActiveByName("TodoListFacebookLink", AppKey.GetOfficialPageUrl(I18N.Code).Length > 0);
        new DialogOpening().Dispatch();
        List.PlayShakeAnimation();
    }

    [Handler] void Handler(DialogShowCall call) => OnShowCall();
    [Handler(FILTER + "CloseButton")] void Handler_Close(InputAssistant.Clicked msg) => CloseByButton();
    [Handler(FILTER + "Frame")] void Handler_Frame(InputAssistant.PointerClicked msg) => CloseByPlayer();
    [Handler(FILTER + "StartStoryQuest")] void Handler_Start(InputAssistant.Clicked msg) => StartQuest(msg.SceneNode);
    [Handler(FILTER + "GiftBox")] void Handler_GiftBox(InputAssistant.PointerDown msg) => ShowGift();

    [Handler(FILTER + "WatchButton")]
    void Handler_Watch(InputAssistant.Clicked msg)
    {
        if (!IsInteractable()) return;
        // The tutorial on the row is cleared before the advert is shown. The row is found from the
        // clicked node upwards, and without one this step is skipped.
        msg.SceneNode.GetComponentInParent<ListViewTownStoryComponentV2>()?.ClearAdTutorial();
        adModule.Show(AdKind.TodoList);
    }

    [Handler("TodoListFacebookLink")]
    void Handler_Link(InputAssistant.Clicked msg)
    {
        if (!IsInteractable()) return;
        SoundModule.PlaySound("ButtonClick");
        GameSettingDialog.OpenOfficialFacebookUrl();
    }
}
