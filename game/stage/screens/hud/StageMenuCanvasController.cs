/*
 * Decides when the stage menu may be used and what its buttons do. Clicks pass through TakeClick,
 * which checks IsEnabled, and then open or close the menu, switch a setting or leave the stage.
 * Leaving goes one of three ways: on from the result, through the question in AskToGiveUp, or
 * straight out. Messages from the stage, the tutorial and the result close the menu or hide its
 * button without asking IsEnabled, so they also work during a tween.
 */
using System.Collections;

namespace Varnok;

/// <summary>The menu of a stage, with the settings for sound and vibration and the button to leave the stage.</summary>
public partial class StageMenuCanvasController : Module
{
    const string CANVAS = "UIRoot/StageMenuCanvas", MENU = CANVAS + "/StageMenu";

    readonly InfoBubble infoBubble = new();

    [SceneObject(CANVAS)] readonly Canvas canvas = null!;
    [SceneObject(CANVAS + "/MenuButton")] readonly RectTransform menuButtonTr = null!;
    [SceneObject("UIRoot/DialogCanvas")] readonly Canvas dialogCanvas = null!;
    [Injection] readonly StageTutorial stageTutorial = null!;
    [Injection] readonly StageData stageData = null!;
    [Managed] Chore? exitChore;
    /// <summary>
    /// The question while it is open; CloseQuestion sets it back to null.
    /// </summary>
    BasicDialog? question;
    int usualSortingOrder;
    /// <summary>
    /// isMenuOpenBlocked turns the buttons off once the player has chosen to quit, until the result
    /// summary appears or DropQuestion finds the question's chore cancelled.
    /// </summary>
    bool isMenuOpenBlocked, isResultSummary;

    /// <summary>Sent when the player has confirmed to give up the stage.</summary>
    public class GiveUpStage : MessageBase;

    /// <summary>Whether the buttons work, which they do only while the player can move or sees the result.</summary>
    public bool IsEnabled => (StageInputModule.IsEnabled || isResultSummary) && !stageTutorial.IsTutorialRunning && !IsTweening && !isMenuOpenBlocked;

    /// <summary>Whether this stage has a menu. The very first stage has none, as nobody should leave it.</summary>
    bool IsMenuShowable => stageData.PlayInfo is not { Kind: StageKind.Main, StageNumber: 1 };

    public override void OnRegistered()
    {
        // Kept because DisplayEvents raises the canvas above the dialogs; OnUnregistering puts
        // this value back.
        usualSortingOrder = canvas.SortingOrder;
        canvas.SetActive(IsMenuShowable);
        menuButtonTr.SetActive(true);
        SetupMenu();
    }

    public override void OnUnregistering()
    {
        // Goes before the cleanup of infoBubble, which CloseQuestion may still have to hide.
        DropQuestion();
        infoBubble.Cleanup();
        canvas.SortingOrder = usualSortingOrder;
        canvas.SetActive(false);
    }

    /// <summary>Returns whether a click counts now, and plays its sound if it does.</summary>
    bool TakeClick()
    {
        if (IsEnabled) SoundModule.PlaySound("ButtonClick");
        return IsEnabled;
    }

    void Switch(Action change)
    {
        if (!TakeClick()) return;
        change();
        // Reads the settings back, so change must have taken effect by the time it returns.
        UpdateButtons();
    }

    /// <summary>
    /// Runs as exitChore. Confirm means to go on playing and cancel means to quit, so with
    /// ConfirmWhenEscpae the Escape key keeps the player in the stage.
    /// </summary>
    IEnumerator AskToGiveUp()
    {
        StagePartner.Show(stageData.PlayInfo, CharacterAnimation.AnimType.Suspicion, CharacterAnimation.AnimType.Standing);
        // A nonstop stage is checked first, so it shows the battery even while hearts are
        // infinite. The picture is the name of a child of "Cost".
        var (picture, textId) = stageData.PlayInfo.IsNonstopStage() ? ("Battery", "desc_quitGameBattery")
            : Heart.IsInfinite() ? ("InfiniteHeart", "desc_quitGameInfinite")
            : ("Heart", "desc_quitGame");
        // The local variable is needed because CloseQuestion clears the field, while the wait for
        // the closing further down still uses the dialog.
        var dialog = question = BasicDialog.Show(I18N.GetText("dialog_quitGame"), I18N.GetText(textId),
            I18N.GetText("btn_continue"), I18N.GetText("btn_quit"), "UI/StageQuitDialog", DialogOptions.ConfirmWhenEscpae);
        dialog.Tr.FindChildByName("Cost")!.ShowOnlyChild(picture);
        yield return dialog.WaitForInput();

        if (!infoBubble.IsInitialized) infoBubble.Setup();
        // If quitting would lose something, the bubble says so and the same dialog takes a second
        // answer. That answer counts without another warning.
        if (dialog.IsCanceled && StagePartner.WarnOfLoss(infoBubble, stageData))
        {
            yield return WaitFor.Condition(() => !infoBubble.IsExecuting);
            dialog.ResetInput();
            yield return dialog.WaitForInput();
        }
        // Set before the dialog closes, so that the buttons don't come back to life between the
        // answer and the end of the stage.
        isMenuOpenBlocked = dialog.IsCanceled;
        CloseQuestion();
        if (!isMenuOpenBlocked) new UICharacterEffect.Hide().Dispatch();
        yield return dialog.WaitForClose();
        // Sent after the dialog has closed, so that the end of the stage doesn't begin behind it.
        if (isMenuOpenBlocked) new GiveUpStage().Dispatch();
    }

    void CloseQuestion()
    {
        if (question is { IsInitialized: true }) question.Close();
        question = null;
        if (infoBubble.IsVisible) infoBubble.Hide();
    }

    /// <summary>Closes the question about giving up. The partner stays visible for the end of the stage.</summary>
    void DropQuestion()
    {
        // The chore may itself be running here, if its GiveUpStage message leads to the end of the
        // stage; it is then left alone.
        exitChore.CancelIfNotOnStack();
        // A cancelled chore can't send GiveUpStage any more, so the block is lifted. Without a
        // chore, or with one that wasn't cancelled, the flag keeps its value.
        isMenuOpenBlocked &= exitChore is not { IsCanceled: true };
        CloseQuestion();
    }

    void ShowMenuButton(bool isShown)
    {
        menuButtonTr.SetActive(isShown);
        if (!isShown) CheckAndClose();
    }

    [Handler("StageMenuCanvas/ExitButton")]
    void Handler_Exit(InputAssistant.Clicked msg)
    {
        // The chore is checked first, so a click while the question is open makes no sound.
        if (exitChore is { IsExecuting: true } || !TakeClick()) return;
        // Nonstop stages are paid for with a battery, others with a heart. If none is reserved,
        // the player leaves without a question.
        var isReserved = stageData.PlayInfo.IsNonstopStage() ? BatteryPack.ReserveUse : Heart.ReserveUse;
        if (isResultSummary) GoOnAfterWin();
        else if (isReserved) exitChore = Chore.Execute(AskToGiveUp);
        else new AppStateModule.ExitCall().Dispatch();
    }

    /// <summary>Goes on towards the town as by a click on what the player sees, so that nothing that follows a win is left out.</summary>
    void GoOnAfterWin()
    {
        CheckAndClose();
        if (DialogModule.FocusedDialog is { } dialog) new BackKeyModule.CloseDialogCall { Dialog = dialog }.Dispatch();
        else new StageResultCanvas.GoOnCall().Dispatch();
    }

    [Handler("StageMenuCanvas/MenuButton")]
    void Handler_Open(InputAssistant.Clicked msg)
    {
        if (TakeClick()) OpenMenu();
    }

    [Handler("StageMenuCanvas/StageMenuButton")]
    void Handler_Close(InputAssistant.Clicked msg)
    {
        if (TakeClick()) CheckAndClose();
    }

    [Handler]
    void Handler(BackKeyModule.ToggleStageMenuCall call)
    {
        // The button is inactive while a tutorial hides it, and in a stage without a menu its
        // canvas is. The key then does nothing.
        if (!IsEnabled || !menuButtonTr.Node.ActiveInHierarchy) return;
        if (isMenuOpened) CheckAndClose();
        else OpenMenu();
    }

    /// <summary>
    /// The button named On shows while the setting is on, so a click on it mutes; the one named Off
    /// does the reverse.
    /// </summary>
    [Handler("StageMenuCanvas/BGMOnButton")] void Handler_BGMOn(InputAssistant.Clicked msg) => Switch(() => MuteBGM(isMuted: true));
    [Handler("StageMenuCanvas/BGMOffButton")] void Handler_BGMOff(InputAssistant.Clicked msg) => Switch(() => MuteBGM(isMuted: false));
    [Handler("StageMenuCanvas/FXOnButton")] void Handler_FXOn(InputAssistant.Clicked msg) => Switch(() => MuteSound(isMuted: true));
    [Handler("StageMenuCanvas/FXOffButton")] void Handler_FXOff(InputAssistant.Clicked msg) => Switch(() => MuteSound(isMuted: false));
    [Handler("StageMenuCanvas/HapticOnButton")] void Handler_HapticOn(InputAssistant.Clicked msg) => Switch(() => MuteHaptics(isMuted: true));
    [Handler("StageMenuCanvas/HapticOffButton")] void Handler_HapticOff(InputAssistant.Clicked msg) => Switch(() => MuteHaptics(isMuted: false));

    static void MuteBGM(bool isMuted) => new SoundModule.MuteBGMCall { Value = isMuted }.Dispatch();
    static void MuteSound(bool isMuted) => new SoundModule.MuteSoundCall { Value = isMuted }.Dispatch();
    static void MuteHaptics(bool isMuted) => HapticModule.HapticMuteStatus = isMuted;

    /// <summary>Closes the menu and the question when the stage ends, as the board goes on moving behind them.</summary>
    [Handler]
    void Handler(Stage.Finished msg)
    {
        // Unlike a click, this doesn't depend on IsEnabled, which may be false by now.
        DropQuestion();
        CheckAndClose();
    }

    [Handler]
    void Handler(StageFinishDirect.StageTotallyFinished msg)
    {
        canvas.SetActive(false);
        // The menu is closed as well as hidden, so that it isn't still open when the result
        // summary shows the canvas again.
        CheckAndClose();
    }

    [Handler]
    void Handler(StageResultCanvas.ResultSummaryDisplaying msg)
    {
        // Makes IsEnabled independent of the board's input. The block is lifted too, as it is
        // still set after the player has given up.
        isResultSummary = true;
        isMenuOpenBlocked = false;
        canvas.SetActive(IsMenuShowable);
    }

    [Handler] void Handler(StageResultCanvas.ResultSummaryHiding msg) => CheckAndClose();
    /// <summary>
    /// One above the dialogs, so that the menu button stays in front of them.
    /// </summary>
    [Handler] void Handler(StageResultCanvas.DisplayEvents msg) => canvas.SortingOrder = dialogCanvas.SortingOrder + 1;
    [Handler] void Handler(StageInputModule.Clicked msg) => CheckAndClose();
    [Handler] void Handler(ItemButton.Activated msg) => CheckAndClose();
    /// <summary>
    /// Hiding the button also closes the menu, while showing it leaves the menu closed. The
    /// messages aren't counted: the latest one decides.
    /// </summary>
    [Handler] void Handler(StageTutorial.TutorialDelayBegin msg) => ShowMenuButton(isShown: false);
    [Handler] void Handler(StageTutorial.FocusingBegin msg) => ShowMenuButton(isShown: false);
    [Handler] void Handler(StageTutorial.TutorialWaitForStableBegin msg) => ShowMenuButton(isShown: false);
    [Handler] void Handler(StageTutorial.TutorialDelayEnd msg) => ShowMenuButton(isShown: true);
    [Handler] void Handler(StageTutorial.FocusingEnd msg) => ShowMenuButton(isShown: true);
    [Handler] void Handler(StageTutorial.TutorialWaitForStableEnd msg) => ShowMenuButton(isShown: true);
}
