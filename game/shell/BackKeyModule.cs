using System.Collections;

namespace Varnok;

/// <summary>Handles Escape, which is the back key of a phone: finds out what lies on top, and asks that screen to close.</summary>
public class BackKeyModule : Module
{
    [SceneObject("2DRoot")] readonly Transform rootTr = null!;
    [SceneObject("UIRoot/CustomDialogCanvas")] readonly RectTransform costumeDialogCanvasTr = null!;
    [SceneObject("UIRoot/RunwayCanvas")] readonly RectTransform runwayCanvasTr = null!;
    [SceneObject("UIRoot/BGMPlayerCanvas")] readonly RectTransform bgmPlayerCanvasTr = null!;
    [SceneObject("UIRoot/RunwayCanvas/ScreenshotMode")] readonly RectTransform screenshotModeTr = null!;
    [SceneObject("UIRoot/RunwayCanvas/ScreenshotMode/DefaultMenu/ExitButton")] readonly RectTransform screenshotDefaultExitButtonTr = null!;
    [SceneObject("UIRoot/RunwayCanvas/ScreenshotMode/CutsceneMenu/ExitButton")] readonly RectTransform screenshotCutsceneExitButtonTr = null!;

    /// <summary>The question whether to quit; null when it isn't asked.</summary>
    BasicDialog? question;

    public class CloseDialogCall : MessageBase
    {
        public Dialog Dialog = null!;
    }

    public class CloseRewardBubbleCall : MessageBase;
    public class CloseBGMPlayerCall : MessageBase;

    /// <summary>Closes a screen that lies on the canvas of the settings.</summary>
    public class CloseCostumDialogCall : MessageBase;
    public class CloseWardrobeCall : MessageBase;
    public class ExitScreenshotModeCall : MessageBase;
    public class HideWorldMapCall : MessageBase;
    public class ToggleStageMenuCall : MessageBase;

    /// <summary>Whether Escape works now. It doesn't during scenes and tutorials, on a way that was chosen, or under a cover.</summary>
    public static bool IsBackKeyEnable() =>
        !IsInScene && !TownTutorial.IsLeading()
        && !TransitionManager.OnTransition && GameSystem.FindModule<TransitionModule>() is not { IsInTransit: true }
        && GameSystem.FindModule<AppStateModule>() is not { IsLeaving: true }
        && GameSystem.FindModule<InputBlockModule>() is not { IsBlocked: true };

    static bool IsInScene => GameSystem.FindModule<TownCutscene>() is { IsOnPlaying: true };

    bool IsMapOpen => rootTr.FindChildByName("WorldMap") is { Node.ActiveInHierarchy: true };

    /// <summary>Whether something covers the town, or is about to.</summary>
    bool IsTownCovered => TransitionManager.OnTransition || IsMapOpen || runwayCanvasTr.Node.ActiveInHierarchy
        || costumeDialogCanvasTr.Node.ActiveInHierarchy || bgmPlayerCanvasTr.Node.ActiveInHierarchy;

    /// <summary>Takes back the question whether to quit when a scene begins, or a screen opens that the player had chosen just before.</summary>
    public override void Update()
    {
        if (question != null && (IsTownCovered || IsInScene)) question.Close();
    }

    [Handler(KeyCode.Escape, ChoreScheme.SingleManaged)]
    IEnumerator Handler(InputModule.KeyDowned msg)
    {
        var state = GameSystem.FindModule<AppStateModule>()?.CurrentState;
        // While the game is loading, there are no sounds to play yet.
        if (state is null or AppStateModule.State.Loading) yield break;
        SoundModule.PlaySound("ButtonClick");
        if (!IsBackKeyEnable() || ProcessRewardBubble()) yield break;
        switch (state)
        {
            case AppStateModule.State.Town when !CloseTopOfTown():
                yield return AskToQuit();
                break;
            case AppStateModule.State.Stage when !ProcessDialog():
                if (GameSystem.FindModule<ItemModule>() is { IsArmed: true }) new ItemModule.Cancel().Dispatch();
                else new ToggleStageMenuCall().Dispatch();
                break;
        }
    }

    static bool ProcessRewardBubble() => EntitySystem.IsExist<RewardBubble>() && Call(new CloseRewardBubbleCall());

    bool CloseTopOfTown() => ProcessBGMPlayer() || ProcessDialog() || ProcessCostumDialog() || ProcessWardrobe() || ProcessWorldMap();

    bool ProcessBGMPlayer() => bgmPlayerCanvasTr.Node.ActiveInHierarchy && Call(new CloseBGMPlayerCall());

    static bool ProcessDialog() => DialogModule.FocusedDialog is { } dialog && Call(new CloseDialogCall { Dialog = dialog });

    bool ProcessCostumDialog() => costumeDialogCanvasTr.Node.ActiveInHierarchy && Call(new CloseCostumDialogCall());

    /// <summary>Asks the photo mode or the wardrobe to close; while a photo is being taken, nothing closes.</summary>
    bool ProcessWardrobe()
    {
        if (!runwayCanvasTr.Node.ActiveInHierarchy) return false;
        if (!screenshotModeTr.Node.ActiveInHierarchy) return Call(new CloseWardrobeCall());
        var hasExit = screenshotDefaultExitButtonTr.Node.ActiveInHierarchy || screenshotCutsceneExitButtonTr.Node.ActiveInHierarchy;
        return !hasExit || Call(new ExitScreenshotModeCall());
    }

    bool ProcessWorldMap() => IsMapOpen && Call(new HideWorldMapCall());

    static bool Call(MessageBase call)
    {
        call.Dispatch();
        return true;
    }

    /// <summary>Asks whether to quit. Another Escape closes what lies on top, which is usually this question.</summary>
    IEnumerator AskToQuit()
    {
        yield return AtEnd.GiveBack(() => question = null);
        question = BasicDialog.Show("", I18N.GetText("desc_gameEndDesc"), I18N.GetText("btn_yes"), I18N.GetText("btn_no"), DialogOptions.AutoClose);
        while (!question.IsConfirmed && !question.IsCanceled)
        {
            var answer = WaitFor.Messages();
            answer.Kind<Dialog.Confirmed>(question);
            answer.Kind<Dialog.Canceled>(question);
            answer.Kind<InputModule.KeyDowned>(KeyCode.Escape);
            yield return answer;
            if (answer.Message is InputModule.KeyDowned && IsBackKeyEnable()) ProcessDialog();
        }
        if (question.IsConfirmed) Application.Quit();
    }
}
