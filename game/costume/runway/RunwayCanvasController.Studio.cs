/*
 * Lets the player arrange a photo: choose background, pose, company and logo, zoom, and take
 * pictures. DefaultMode enters the studio behind a transition, handles one noted button after
 * another, and leaves behind a second transition. At the right, either the buttons or one open
 * menu are shown; detailMenuActiveStatus decides which, and RightPanel follows it. SwapRightPanel
 * changes between the two and must hide the old panel before it changes that flag. EnterStudio and
 * LeaveStudio also hide and show the wardrobe, so they belong together.
 */
using System.Collections;
using static Varnok.ScreenshotDetailMenu;

namespace Varnok;

// The part of the runway that is the wardrobe's photo studio, with menus for background, pose, company and logo.
public partial class RunwayCanvasController
{
    const float DEFAULT_BUTTONS_WAY = 275, MENU_SWAP_DELAY = 0.1f;

    [SceneObject(SCREENSHOT_MODE + "/LeftLetterBox")] readonly RectTransform leftLetterBoxTr = null!;
    [SceneObject(SCREENSHOT_MODE + "/RightLetterBox")] readonly RectTransform rightLetterBoxTr = null!;
    [SceneObject(SCREENSHOT_MODE + "/DefaultLeftButtons")] readonly RectTransform defaultLeftButtonsTr = null!;
    [SceneObject(SCREENSHOT_MODE + "/DefaultRightButtons")] readonly RectTransform defaultRightButtonsTr = null!;
    [SceneObject(SCREENSHOT_MODE + "/DetailMenu")] readonly RectTransform detailMenuTr = null!;
    /// <summary>
    /// Plus is active while the view is zoomed out and minus while it is zoomed in. Operate reads
    /// the zoom state from here, as no other field in the studio holds it.
    /// </summary>
    [SceneObject(SCREENSHOT_MODE + "/DefaultLeftButtons/ZoomButton/PlusImage")] readonly SceneNode zoomPlusImage = null!;
    [SceneObject(SCREENSHOT_MODE + "/DefaultLeftButtons/ZoomButton/MinusImage")] readonly SceneNode zoomMinusImage = null!;

    [Managed] SlidingPanel defaultLeftButtons = null!, defaultRightButtons = null!, detailMenu = null!;
    [Managed] BackgroundDetailMenu backgroundDetailMenu = null!;
    [Managed] AnimationDetailMenu animationDetailMenu = null!;
    [Managed] ExtraCharacterDetailMenu extraCharacterDetailMenu = null!;
    [Managed] LogoDetailMenu logoDetailMenu = null!;
    [Managed] Chore? menuSwap;

    /// <summary>
    /// True while a menu takes the place of the buttons at the right. Code that calls RightPanel
    /// gets a different panel as soon as this changes.
    /// </summary>
    bool detailMenuActiveStatus;

    /// <summary>The menus, indexed by <see cref="DetailMenuType"/>.</summary>
    ScreenshotDetailMenu[] DetailMenus => [backgroundDetailMenu, animationDetailMenu, extraCharacterDetailMenu, logoDetailMenu];

    /// <summary>What is shown at the right: the open menu or the buttons.</summary>
    SlidingPanel RightPanel => detailMenuActiveStatus ? detailMenu : defaultRightButtons;

    /// <summary>
    /// The menu's choice counts only in the studio; in a cutscene or outside the photo mode this is
    /// false whatever was selected.
    /// </summary>
    bool HasCustomBackground =>
        screenshotModeType == ScreenshotModeType.Default && backgroundDetailMenu.SelectedBackground != BackgroundDetailMenu.DEFAULT_BACKGROUND_NAME;

    void SetUpStudio()
    {
        defaultLeftButtons = SidePanel(defaultLeftButtonsTr, side: -1);
        defaultRightButtons = SidePanel(defaultRightButtonsTr, side: 1);
        detailMenu = SidePanel(detailMenuTr, side: 1);
        backgroundDetailMenu = new();
        animationDetailMenu = new();
        extraCharacterDetailMenu = new(extraCharacterAnimation);
        logoDetailMenu = new();
        // DetailMenus reads the four fields at each call, so all four menus must have been created
        // by now.
        foreach (var menu in DetailMenus) menu.Initialize();
    }

    /// <summary>Makes a panel in the middle of the strip beside the picture; where that is narrow, it covers part of the picture.</summary>
    SlidingPanel SidePanel(RectTransform tr, int side) =>
        new(tr, hidden: () => new(side * DEFAULT_BUTTONS_WAY, 0), shown: () => new(-side * Math.Max(LetterBoxWidth, tr.Rect.width) / 2, 0));

    void MeasureStudio()
    {
        leftLetterBoxTr.SizeDelta = rightLetterBoxTr.SizeDelta = new(LetterBoxWidth, 0);
        if (screenshotModeType != ScreenshotModeType.Default) return;
        // The shown position depends on the width of the strip, so the panels are placed anew,
        // without sliding. With a strip of 350 and a panel of 200, the right one stands at -350 /
        // 2 = -175; with a strip of 50, the panel's own width counts and gives -100.
        defaultLeftButtons.Show(immediately: true);
        RightPanel.Show(immediately: true);
    }

    IEnumerator DefaultMode(ScreenshotModeReqeust request)
    {
        // Asks before the transition covers the screen. The answer isn't needed here, since the
        // studio opens either way.
        if (PhotoPermission.Check(PhotoAccess.Camera) == PermissionState.ShouldAsk) PhotoPermission.Request(PhotoAccess.Camera);
        yield return TransitionManager.TransitionOn(TransitionType.Focus, fadeBGM: false);
        // The wardrobe disappears and the studio is built while the screen is covered, so the
        // player doesn't see the steps in between.
        EnterStudio();
        TransitionManager.TransitionOff();

        while (true)
        {
            yield return WaitFor.Condition(() => pressedButton != null);
            if (pressedButton == StudioButton.Exit) break;
            if (pressedButton == StudioButton.Screenshot) yield return TakeStudioPicture();
            else Operate(pressedButton!.Value);
            // Comes after the action, so that a click of lower rank made during a picture is
            // dropped.
            pressedButton = null;
        }

        yield return TransitionManager.TransitionOn(TransitionType.Focus, fadeBGM: false);
        LeaveStudio();
        // Answers while the screen is still covered, after the wardrobe has been called back.
        request.Reply();
        TransitionManager.TransitionOff();
    }

    void EnterStudio()
    {
        new WardrobeCanvasController.HideCall { Immediately = true }.Dispatch();
        // TargetZoom keeps its default of 1 and no time is set, so the runway goes to the middle
        // unzoomed. The zoom sign below must match that.
        new MoveRequest { TargetPosition = Vector2.Zero }.Request();
        InitializeScreenshotUI(ScreenshotModeType.Default);
        SetZoomSign(isZoomedIn: false);
        foreach (var menu in DetailMenus) menu.SetupMenu();
        // LeaveStudio doesn't reset this flag. A menu left open at the last visit would otherwise
        // still count as the right panel, although the buttons are shown.
        detailMenuActiveStatus = false;
        detailMenu.Hide(immediately: true);
        FadeOverlay(from: 0, to: 1);
        defaultLeftButtons.Show();
        defaultRightButtons.Show();
        PlayRandomRepeatedly(CharacterAnimation.AnimGroup.DressRoom);
    }

    /// <summary>Returns to the wardrobe. The screen is covered, so nothing needs to slide.</summary>
    void LeaveStudio()
    {
        // A swap that is still waiting would slide a panel in after the studio has closed.
        menuSwap.SafeCancel();
        extraCharacterDetailMenu.ChangeExtraCharacter(ExtraCharacterDetailMenu.NONE_EXTRA_CHARACTER_NAME);
        backgroundDetailMenu.ShowPlainStage();
        PlayIdle();
        screenshotModeTr.SetActive(false);
        // From here on Press ignores clicks, and the clean-up in TakePictures knows that the
        // studio has been left already.
        screenshotModeType = ScreenshotModeType.None;
        new MoveRequest { TargetPosition = new(WARDROBE_MODE_CANVAS_X_POSITION, 0) }.Request();
        new WardrobeCanvasController.ShowCall { Immediately = true }.Dispatch();
    }

    void Operate(StudioButton button)
    {
        switch (button)
        {
            // An active plus means that the view is zoomed out, so the click zooms in; otherwise
            // it zooms out. Screenshot and Exit have no case, because DefaultMode handles them
            // before it calls this.
            case StudioButton.Zoom: ZoomCanvasForScreenshot(zoomIn: zoomPlusImage.ActiveSelf); break;
            case StudioButton.Camera: backgroundDetailMenu.SwitchCamera(); break;
            case StudioButton.Background: ShowDetailMenu(DetailMenuType.Background); break;
            case StudioButton.Animation: ShowDetailMenu(DetailMenuType.Animation); break;
            case StudioButton.ExtraCharacter: ShowDetailMenu(DetailMenuType.ExtraCharacter); break;
            case StudioButton.Logo: ShowDetailMenu(DetailMenuType.Logo); break;
        }
    }

    IEnumerator TakeStudioPicture()
    {
        // Must be read before the button is hidden, so that afterwards it returns only if it was
        // there.
        var hadCameraButton = backgroundDetailMenu.GetCameraButtonStatus();
        backgroundDetailMenu.HideCameraButton();
        SetStudioControlsActive(false);
        yield return TakePicture("desc_wardrobeScreenshotShareDesc");
        SetStudioControlsActive(true);
        if (hadCameraButton) backgroundDetailMenu.ShowCameraButton();
        // Brings back what was open before the picture, the menu or the buttons, because
        // detailMenuActiveStatus hasn't been touched.
        RightPanel.Show();
        defaultLeftButtons.Show();
    }

    /// <summary>
    /// Switches the panels off at once instead of sliding them out. Where the strips are narrow
    /// they cover part of the square and would be on the picture.
    /// </summary>
    void SetStudioControlsActive(bool isActive)
    {
        defaultLeftButtonsTr.SetActive(isActive);
        defaultRightButtonsTr.SetActive(isActive);
        detailMenuTr.SetActive(isActive);
    }

    void ZoomCanvasForScreenshot(bool zoomIn)
    {
        SoundModule.PlaySound(zoomIn ? "CameraZoomIn" : "CameraZoomOut");
        SetZoomSign(zoomIn);
        ZoomCanvas(zoomIn, xPos: 0);
    }

    /// <summary>
    /// Exactly one sign is active after this. Showing both or none would make Operate zoom the
    /// wrong way.
    /// </summary>
    void SetZoomSign(bool isZoomedIn)
    {
        zoomPlusImage.SetActive(!isZoomedIn);
        zoomMinusImage.SetActive(isZoomedIn);
    }

    void ShowDetailMenu(DetailMenuType type)
    {
        // The type is used as an index, so the order in DetailMenus has to match the numbers of
        // DetailMenuType.
        var chosen = DetailMenus[(int)type];
        foreach (var menu in DetailMenus) menu.MenuTr.SetActive(menu == chosen);
        chosen.UpdateListItems(updateScroll: true);
        SwapRightPanel(showsMenu: true);
    }

    void SwapRightPanel(bool showsMenu)
    {
        // Hides the old panel, so it must come before the flag changes. When a menu opens, this
        // slides the buttons out, the flag turns true, and ShowOther finds the menu in RightPanel
        // 0.1 seconds later.
        RightPanel.Hide();
        detailMenuActiveStatus = showsMenu;
        // After two quick swaps, the first timer would show the newest panel too early.
        menuSwap.SafeCancel();
        menuSwap = Chore.Execute(ShowOther);

        IEnumerator ShowOther()
        {
            yield return WaitFor.GameSeconds(MENU_SWAP_DELAY);
            RightPanel.Show();
        }
    }

    /// <summary>Closes the open menu when the player clicks beside it.</summary>
    [Handler("RunwayCanvas/ScreenshotMode")]
    void Handler_Area(InputAssistant.PointerClicked msg)
    {
        // A noted button goes first, as it may open a menu itself or take a picture.
        if (detailMenuActiveStatus && pressedButton == null) SwapRightPanel(showsMenu: false);
    }

    [Handler("RunwayCanvas/ZoomButton")] void Handler_ZoomButton(InputAssistant.Clicked msg) => Press(StudioButton.Zoom);
    [Handler("RunwayCanvas/CameraButton")] void Handler_CameraButton(InputAssistant.Clicked msg) => Click(StudioButton.Camera);
    [Handler("RunwayCanvas/BackgroundButton")] void Handler_BackgroundButton(InputAssistant.Clicked msg) => Click(StudioButton.Background);
    [Handler("RunwayCanvas/AnimationButton")] void Handler_AnimationButton(InputAssistant.Clicked msg) => Click(StudioButton.Animation);
    [Handler("RunwayCanvas/ExtraCharacterButton")] void Handler_ExtraButton(InputAssistant.Clicked msg) => Click(StudioButton.ExtraCharacter);
}
