/*
 * Runs the photo mode on the runway: a request starts one chore, which works through the player's
 * clicks until the exit button ends it. The button handlers only note a click in pressedButton, by
 * way of Press; the loop in CutsceneMode or DefaultMode picks it up, acts on it and clears it.
 * Both loops take pictures through TakePicture, which hands over to ScreenshotModule and waits for
 * the preview to close. SetUpScreenshotModes must run before a mode starts, because the modes use
 * the panels and menus that it creates. TakePictures puts the screen back at the end.
 */
using System.Collections;

namespace Varnok;

/// <summary>Why the photo mode is on: the player opened it (Default), or a scene has given new clothes (Cutscene).</summary>
public enum ScreenshotModeType { None, Default, Cutscene }

// The part of the runway that takes photos, which show the square in the middle of the window.
public partial class RunwayCanvasController
{
    const string SCREENSHOT_MODE = CANVAS + "/ScreenshotMode";
    const float CUTSCENE_BUTTONS_WAY = 400, CUTSCENE_BUTTONS_WIDTH = 160, OVERLAY_SECONDS = 0.6f, FLASH_SECONDS = 0.1f;

    [SceneObject(SCREENSHOT_MODE)] readonly RectTransform screenshotModeTr = null!;
    [SceneObject(SCREENSHOT_MODE + "/Overlay")] readonly CanvasGroup overlayGroup = null!;
    [SceneObject(SCREENSHOT_MODE + "/Overlay/LeftBackground")] readonly RectTransform leftBackgroundTr = null!;
    [SceneObject(SCREENSHOT_MODE + "/Overlay/RightBackground")] readonly RectTransform rightBackgroundTr = null!;
    [SceneObject(SCREENSHOT_MODE + "/Overlay/Square")] readonly RectTransform squareTr = null!;
    [SceneObject(SCREENSHOT_MODE + "/Overlay/Logo")] readonly RectTransform logoTr = null!;
    [SceneObject(SCREENSHOT_MODE + "/DefaultMenu")] readonly RectTransform defaultMenuTr = null!;
    [SceneObject(SCREENSHOT_MODE + "/CutsceneMenu")] readonly RectTransform cutsceneMenuTr = null!;
    [SceneObject(SCREENSHOT_MODE + "/CutsceneLeftButtons")] readonly RectTransform cutsceneLeftButtonsTr = null!;
    [SceneObject(SCREENSHOT_MODE + "/CutsceneRightButtons")] readonly RectTransform cutsceneRightButtonsTr = null!;
    [SceneObject(SCREENSHOT_MODE + "/CutsceneRightButtons/ExitButton/ArrowAnchor")] readonly RectTransform arrowAnchorTr = null!;

    [Managed] SlidingPanel cutsceneLeftButtons = null!, cutsceneRightButtons = null!;
    [Managed] Chore? modeChore, overlayChore;
    [Managed] SceneNode? tutorialArrow;

    /// <summary>
    /// None while the photo mode is off, which makes Press ignore clicks.
    /// </summary>
    ScreenshotModeType screenshotModeType;
    LogoDetailMenu.LogoType logoCorner;

    /// <summary>The button that the player has clicked and that wasn't handled yet; null for none.</summary>
    StudioButton? pressedButton;

    /// <summary>The buttons of the photo mode. When two are clicked in the same frame, the one listed first counts.</summary>
    enum StudioButton { Screenshot, Exit, Zoom, Camera, Background, Animation, ExtraCharacter, Logo }

    /// <summary>The width of the strip on either side that isn't on the picture.</summary>
    float LetterBoxWidth => Math.Max(canvasTr.Rect.width - canvasTr.Rect.height, 0) / 2;

    /// <summary>False for a moment while the character turns around and is as thin as paper.</summary>
    bool ShowsFullWidth => Math.Abs(RigCharacter.GetRigCharacter().Skeleton.FindBone("root")?.Scale.X ?? 1) > 0.9f;

    void SetUpScreenshotModes()
    {
        cutsceneLeftButtonsTr.SetChildActiveByName("ScreenshotButton", GameSystem.IsConfigOn("UseScreenshotFeature"));
        cutsceneLeftButtons = new(cutsceneLeftButtonsTr, hidden: new Vector2(-CUTSCENE_BUTTONS_WAY, 0), shown: Vector2.Zero);
        cutsceneRightButtons = new(cutsceneRightButtonsTr, hidden: new Vector2(CUTSCENE_BUTTONS_WAY, 0), shown: Vector2.Zero);
        SetUpStudio();
        screenshotModeTr.SetActive(false);
        logoTr.SetActive(false);
    }

    /// <summary>
    /// Fits the layout to the canvas. At 1600 x 900 the square has sides of 900 and each strip is
    /// (1600 - 900) / 2 = 350 wide; at 1000 x 900 the strips shrink to 50, but the cutscene buttons
    /// keep their 160. A canvas that is higher than wide has no strips.
    /// </summary>
    void MeasureScreenshotModes()
    {
        logoTr.LocalScale = new(HeightRatio, HeightRatio, 1);
        squareTr.SizeDelta = new(Math.Min(canvasTr.Rect.width, canvasTr.Rect.height));
        leftBackgroundTr.SizeDelta = rightBackgroundTr.SizeDelta = new(LetterBoxWidth, 0);
        // Where the strips are narrow, the buttons cover part of the picture.
        cutsceneLeftButtonsTr.SizeDelta = cutsceneRightButtonsTr.SizeDelta = new(Math.Max(LetterBoxWidth, CUTSCENE_BUTTONS_WIDTH), 0);
        MeasureStudio();
    }

    void InitializeScreenshotUI(ScreenshotModeType type)
    {
        screenshotModeType = type;
        // The loops leave on Exit without clearing it, so without this line the next mode would
        // end as soon as it began.
        pressedButton = null;
        screenshotModeTr.SetActive(true);
        var isCutscene = type == ScreenshotModeType.Cutscene;
        defaultMenuTr.SetActive(!isCutscene);
        cutsceneMenuTr.SetActive(isCutscene);
        leftBackgroundTr.SetActive(isCutscene);
        rightBackgroundTr.SetActive(isCutscene);
        backgroundDetailMenu.HideCameraButton();
        // TakeStudioPicture turns these off while it runs. If it was cut short, this brings them
        // back.
        SetStudioControlsActive(true);
        if (isCutscene) SetLogo(LogoDetailMenu.LogoType.LeftDown);
    }

    void SetLogo(LogoDetailMenu.LogoType corner)
    {
        logoCorner = corner;
        var isRight = corner is LogoDetailMenu.LogoType.RightUp or LogoDetailMenu.LogoType.RightDown;
        var isUp = corner is LogoDetailMenu.LogoType.LeftUp or LogoDetailMenu.LogoType.RightUp;
        // Anchors and pivot get the same corner, so that position zero puts the logo flush into
        // it: RightUp gives (1, 1), LeftDown gives (0, 0).
        logoTr.AnchorMin = logoTr.AnchorMax = logoTr.Pivot = new(isRight ? 1 : 0, isUp ? 1 : 0);
        logoTr.AnchoredPosition = Vector2.Zero;
        logoTr.SetActive(true);
    }

    void FadeOverlay(float from, float to)
    {
        // A fade that still runs would go on changing the same group, so it has to stop before the
        // new one starts.
        overlayChore.SafeCancel();
        overlayChore = Chore.Execute(TweenAnimation.PlayTween, TweenAnimation.Fade(overlayGroup, from, to, OVERLAY_SECONDS, Easing.ExpoOut));
    }

    IEnumerator CutsceneMode(ScreenshotModeReqeust request)
    {
        InitializeScreenshotUI(ScreenshotModeType.Cutscene);
        FadeOverlay(from: 0, to: 1);
        cutsceneLeftButtons.Show();
        cutsceneRightButtons.Show();
        // A click during the slide isn't lost: Press has been accepting since
        // InitializeScreenshotUI, and the loop below finds it.
        yield return WaitFor.Condition(() => !cutsceneRightButtons.IsSliding);
        PlayRandomRepeatedly(CharacterAnimation.AnimGroup.DressRoom);

        while (true)
        {
            yield return WaitFor.Condition(() => pressedButton != null);
            if (pressedButton == StudioButton.Exit) break;
            // Steps through the corners in the order of the enum: LeftDown, LeftUp, RightUp,
            // RightDown, and then default, which is LeftDown again. A new corner must keep
            // RightDown last or change this test.
            if (pressedButton == StudioButton.Logo) SetLogo(logoCorner == LogoDetailMenu.LogoType.RightDown ? default : logoCorner + 1);
            else
            {
                cutsceneMenuTr.SetActive(false);
                yield return TakePicture("desc_newCostumeScreenshotShareDesc");
                cutsceneMenuTr.SetActive(true);
                cutsceneLeftButtons.Show();
                cutsceneRightButtons.Show();
            }
            // Cleared only after the work is done. While a picture is taken, Screenshot stays
            // noted here and outranks the other buttons, so clicks on them are dropped and not
            // saved up.
            pressedButton = null;
        }

        if (TownTutorial.GetCurrentKind() == TownTutorial.Kind.SelectClothesExit) RemoveTutorial();
        PlayIdle();
        // The requester can go on while the buttons still slide away. The chore runs until they
        // are gone, and a new request in that time is answered at once without starting a mode.
        request.Reply();
        FadeOverlay(from: 1, to: 0);
        cutsceneLeftButtons.Hide();
        cutsceneRightButtons.Hide();
        // TakePictures switches the whole screen off after this, which would cut the slide short.
        yield return WaitFor.Condition(() => !cutsceneRightButtons.IsSliding);
    }

    /// <summary>Takes a picture and waits until the player has closed its preview. The caller must hide its buttons before.</summary>
    IEnumerator TakePicture(string shareTextId)
    {
        SoundModule.PlaySound("TakeScreenshot");
        // Waits only when the fade has really started, since otherwise no Ended would come. The
        // picture is taken after the flash, so that the white isn't on it.
        if (TransitionModule.Fade(TransitionDirection.OutIn, FLASH_SECONDS, Color.White)) yield return WaitFor.Message<TransitionModule.Ended>();
        // When this returns false, no Finished follows and waiting for it would not end.
        // ShowsFullWidth puts the picture off while the character turns, but for no more than 0.6
        // seconds; then it is taken anyway.
        if (ScreenshotModule.CaptureAndPreview(I18N.GetText(shareTextId), () => ShowsFullWidth)) yield return WaitFor.Message<ScreenshotModule.Finished>();
        yield return WaitFor.Seconds(FLASH_SECONDS);
    }

    void AddTutorial()
    {
        // Begin can come more than once, so the earlier arrow goes first and only one is left.
        Smart.Cleanup(ref tutorialArrow);
        tutorialArrow = HintArrow.Point(arrowAnchorTr, HintArrow.DOWN);
    }

    void RemoveTutorial()
    {
        new TownTutorial.FinishCall { Kind = TownTutorial.Kind.SelectClothesExit }.Dispatch();
        Smart.Cleanup(ref tutorialArrow);
    }

    void Press(StudioButton button)
    {
        // Keeps the button that stands first in the enum until the loop has handled it: after
        // Exit, a click on Zoom is ignored, but Screenshot takes its place. With null the
        // comparison is false, so the first click is accepted.
        if (screenshotModeType != ScreenshotModeType.None && !(pressedButton < button)) pressedButton = button;
    }

    /// <summary>
    /// Plays the sound even when Press then ignores the click. Screenshot and Zoom call Press
    /// directly, because their actions have sounds of their own.
    /// </summary>
    void Click(StudioButton button)
    {
        SoundModule.PlaySound("ButtonClick");
        Press(button);
    }

    [RequestHandler]
    void Handler(ScreenshotModeReqeust request)
    {
        // Only one mode runs at a time. A request that can't start one is answered here, so that
        // its sender doesn't wait for nothing.
        if (modeChore is { IsExecuting: true } || request.Type == ScreenshotModeType.None)
        {
            request.Reply();
            return;
        }
        modeChore = Chore.Execute(TakePictures, request);
    }

    IEnumerator TakePictures(ScreenshotModeReqeust request)
    {
        // Both of these are registered before the mode starts, so the sender gets its answer and
        // the screen is tidied even when the mode doesn't reach its own last steps.
        yield return AtEnd.Answer(request);
        yield return AtEnd.GoOn(() =>
        {
            // LeaveStudio sets the type to None, so Default here means that the studio was entered
            // but not left in the normal way. A second run of LeaveStudio is avoided like this.
            if (screenshotModeType == ScreenshotModeType.Default) LeaveStudio();
            screenshotModeTr.SetActive(false);
            screenshotModeType = ScreenshotModeType.None;
        });
        yield return request.Type == ScreenshotModeType.Cutscene ? CutsceneMode(request) : DefaultMode(request);
    }

    [Handler]
    void Handler(TownTutorial.Begin msg)
    {
        if (msg.Kind == TownTutorial.Kind.SelectClothesExit) AddTutorial();
    }

    [Handler] void Handler(SetLogoCall call) => SetLogo(call.LogoType);
    [Handler] void Handler(BackKeyModule.ExitScreenshotModeCall call) => Press(StudioButton.Exit);
    [Handler("RunwayCanvas/ExitButton")] void Handler_ExitButton(InputAssistant.Clicked msg) => Click(StudioButton.Exit);
    [Handler("RunwayCanvas/LogoButton")] void Handler_LogoButton(InputAssistant.Clicked msg) => Click(StudioButton.Logo);
    [Handler("RunwayCanvas/ScreenshotButton")] void Handler_ScreenshotButton(InputAssistant.Clicked msg) => Press(StudioButton.Screenshot);
}
