/*
 * Shows the chapter card as a series of flows, of which one runs at a time: ShowImpl opens it,
 * TakeScreenshot photographs it, and Leave takes it down. A request to show cancels the flow that
 * is running, while buttons and the back key are ignored until it is over. SetupDialog builds the
 * card on a shared canvas and hides the town's HUD, and CleanupDialog undoes both. The caller
 * follows along through DialogOpened, DialogCanceled and DialogClosed, and times its curtain by
 * them.
 */
using System.Collections;

namespace Varnok;

/// <summary>
/// The card at the end of a chapter, which shows its characters in their present clothes, with title and date. The caller has to close a
/// curtain around its opening and closing. It also records in the story's save that the chapter was cleared.
/// </summary>
public class ChapterClearDialog : Module
{
    const string DIALOG_TEMPLATE_PATH = "UI/ChapterClearDialog", ENDING_TEMPLATE_PATH = "UI/Story";
    const string CANVAS = "UIRoot/CustomDialogCanvas", TAG = nameof(ChapterClearDialog);
    const float FLASH_DURATION = 0.1f, BUTTON_RETURN_DELAY = 0.2f;

    [SceneObject(CANVAS)] readonly Canvas canvas = null!;
    [SceneObject(CANVAS + "/Background")] readonly RectTransform bgTr = null!;
    /// <summary>
    /// Holds the opening, screenshot or leaving; IsAnswering uses it as a lock.
    /// </summary>
    [Managed] Chore? flowChore;

    /// <summary>
    /// Keyed by character id. ProcessCharacterReplace gets it to fill, and SaveChapterClearInfo
    /// reads the ids from it, so the picture must be set up before the save.
    /// </summary>
    readonly Dictionary<string, CompositeRigCharacter> characters = [];
    List<CompositeRigCharacter> figures = [];
    /// <summary>
    /// Both are null while there is no card. The picture is only ever set while the card is, which
    /// Update relies on.
    /// </summary>
    RectTransform? dialogTr, endingSceneTr;

    public class DialogShowRequested : MessageBase
    {
        public string ChapterId = "";
    }

    /// <summary>Sent when the curtain can open, even if something on the card is missing.</summary>
    public class DialogOpened : MessageBase;

    /// <summary>Sent when the player leaves the card. It stays until a curtain has had the time to close.</summary>
    public class DialogCanceled : MessageBase;

    public class DialogClosed : MessageBase;

    /// <summary>
    /// Needs a card and no running flow, so a second click during a screenshot or while leaving
    /// does nothing.
    /// </summary>
    bool IsAnswering => dialogTr && flowChore is not { IsExecuting: true };

    public static void Show(string chapterId) => new DialogShowRequested { ChapterId = chapterId }.Dispatch();

    public void SetUIVisibleStatus(bool status)
    {
        dialogTr?.SetChildActiveByName("ScreenshotButton", status);
        dialogTr?.SetChildActiveByName("CancelButton", status);
    }

    public override void OnUnregistering() => CleanupDialog();

    /// <summary>Enlarges the picture until it covers the window, whatever shape that has.</summary>
    public override void Update()
    {
        if (!endingSceneTr) return;
        // The larger ratio wins, so no edge stays bare: a picture of 1000 x 1000 in a window of
        // 1200 x 2000 has ratios 1.2 and 2, is scaled by 2, and overlaps at the sides.
        var cover = dialogTr!.Rect.Size / endingSceneTr!.Rect.Size;
        endingSceneTr.LocalScale = new(Math.Max(cover.X, cover.Y));
    }

    IEnumerator ShowImpl(string chapterId)
    {
        // Registered before the setup, so that the message still goes out if the setup throws;
        // otherwise the caller would wait behind a closed curtain.
        yield return AtEnd.GoOn(() => new DialogOpened().Dispatch());
        SetupDialog(chapterId);
        yield return WaitFor.GameSeconds(TransitionOptions.FocusCurtainTime);
        SoundModule.PlaySound("StoryComplete_jingle");
    }

    void SetupDialog(string chapterId)
    {
        // Removes a card that is still up, since a new request can arrive before the old card was
        // left.
        CleanupDialog();
        TownHud.SetVisible(TAG, isVisible: false, isInstant: true);
        canvas.SetActive(true);
        bgTr.SetActive(false);
        dialogTr = (RectTransform)TemplatePool.Spawn(DIALOG_TEMPLATE_PATH, canvas.Transform)!.Transform;
        dialogTr.SetActive(true);
        // Lets clicks on the card's buttons reach the handlers below, whose paths start at this
        // node.
        DispatcherNodeComponent.Register(dialogTr, this);
        SetUIVisibleStatus(true);
        // For an unknown chapter the frame and its buttons remain, so the player can still leave,
        // but there is no picture and nothing is saved.
        if (GameDB.ChapterTable.Find(chapterId) is not { } chapter)
        {
            EngineConsole.Error($"There is no chapter {chapterId}");
            return;
        }
        // Read once, so that the card and the save have the same time.
        var clearTime = Time.LocalNow.ToClockTime();
        TextExForLocalize.SetFormatText(dialogTr.FindChildByPath<Text>("Frame/ChapterName")!, "{0} {1}", chapter.ChapterNum, I18N.GetText(chapter.Title));
        TextExForLocalize.SetText(dialogTr.FindChildByPath<Text>("Frame/Date")!, $"{clearTime:yyyy-MM-dd}");
        SetupEndingTemplate(chapter);
        SaveChapterClearInfo(chapterId, clearTime);
    }

    void SetupEndingTemplate(ChapterRow chapter)
    {
        // A missing template gives null. The card then goes without a picture, and the save
        // without costumes.
        endingSceneTr = TemplatePool.Instantiate($"{ENDING_TEMPLATE_PATH}/{chapter.EndingTemplate}", dialogTr)?.Transform as RectTransform;
        if (!endingSceneTr) return;
        endingSceneTr!.SetActive(true);
        // The first sibling is drawn first, which puts the picture behind frame and buttons.
        endingSceneTr.SiblingIndex = 0;
        figures = UICharacterManager.ProcessCharacterReplace(dialogTr!, endingSceneTr, canvas, canvas.SortingOrder - endingSceneTr.ChildCount, characters);
    }

    void SaveChapterClearInfo(string chapterId, DateTime clearTime)
    {
        var record = new StoryClearData { StoryId = chapterId, ClearTime = clearTime };
        // Characters without an entry for worn clothes are left out. The values are copied into a
        // new collection, so that a later change of clothes doesn't alter the record.
        foreach (var id in characters.Keys)
            if (CostumeStorage.WearCostumes.Raw.TryGetValue(id, out var worn))
                record.CharacterCostumes[id] = [.. worn.Values];
        // Clearing the same chapter again replaces its earlier record.
        StoryStorage.StoryClearInfo[chapterId] = record;
        StorageModule.Save<StoryStorage>();
    }

    IEnumerator TakeScreenshot()
    {
        SetUIVisibleStatus(false);
        // Brings the buttons back even if the capture fails; without them, only the back key would
        // lead out of the card.
        yield return AtEnd.GiveBack(() => SetUIVisibleStatus(true));
        SoundModule.PlaySound("TakeScreenshot");
        // Fade and capture tell whether they have started. Waiting for the end of one that hasn't
        // would leave the flow hanging and the card deaf to input.
        if (TransitionModule.Fade(TransitionDirection.OutIn, FLASH_DURATION, Color.White)) yield return WaitFor.Message<TransitionModule.Ended>();
        if (ScreenshotModule.CaptureAndPreview(shareText: "")) yield return WaitFor.Message<ScreenshotModule.Finished>();
        yield return WaitFor.Seconds(BUTTON_RETURN_DELAY);
    }

    IEnumerator Leave()
    {
        // The card is taken down only when this routine ends, after the wait below, so that it
        // doesn't vanish before the curtain has closed.
        yield return AtEnd.GoOn(() =>
        {
            CleanupDialog();
            new DialogClosed().Dispatch();
        });
        new DialogCanceled().Dispatch();
        yield return WaitFor.GameSeconds(TransitionOptions.FocusCurtainTime + TransitionManager.DEFAULT_WAIT_DURATION);
    }

    void CleanupDialog()
    {
        // Makes a second call harmless, such as when the module is unregistered after the player
        // has left.
        if (!dialogTr) return;
        for (var i = figures.Count - 1; i >= 0; i--) UICharacterManager.Cleanup(figures[i]);
        figures.Clear();
        characters.Clear();
        // The picture is a child of the card and must go first, or it would return to the pool
        // along with it and show up on the next card.
        if (endingSceneTr) EngineObject.DestroyNow(endingSceneTr!.Node);
        dialogTr!.SetActive(false);
        DispatcherNodeComponent.Unregister(dialogTr, this);
        TemplatePool.Despawn(dialogTr);
        dialogTr = endingSceneTr = null;
        bgTr.SetActive(true);
        canvas.SetActive(false);
        TownHud.SetVisible(TAG, isVisible: true);
    }

    [Handler]
    void Handler(DialogShowRequested msg)
    {
        flowChore.SafeCancel();
        flowChore = Chore.Execute(ShowImpl, msg.ChapterId);
    }

    [Handler("./ScreenshotButton")]
    void Handler_Screenshot(InputAssistant.Clicked msg)
    {
        if (IsAnswering) flowChore = Chore.Execute(TakeScreenshot);
    }

    [Handler("./CancelButton")]
    void Handler_Cancel(InputAssistant.Clicked msg)
    {
        if (!IsAnswering) return;
        SoundModule.PlaySound("ButtonClick");
        flowChore = Chore.Execute(Leave);
    }

    [Handler]
    void Handler(BackKeyModule.CloseCostumDialogCall call)
    {
        if (IsAnswering) flowChore = Chore.Execute(Leave);
    }

    [Handler(Local = true)]
    void Handler_Clicked(InputAssistant.Clicked msg) => HapticModule.TriggerHaptic(HapticType.UI, delay: 0);
}
