using System.Collections;

namespace Varnok;

/// <summary>
/// The screen in which a character tries on costumes and colours. Until the player confirms, only the figure on the runway shows the
/// choices, and closing the screen forgets them.
/// </summary>
public partial class WardrobeCanvasController : Module
{
    const string TEMPLATE = "Town/WardrobeCanvas";
    const float PANEL_X = -30, BOTTOM_BUTTONS_Y = 50, LEFT_BUTTONS_HIDDEN_X = -400;

    static readonly string statusTag = typeof(WardrobeCanvasController).FullName!;

    // This must stay the first member that is injected, because it creates the screen that the others belong to. A property is handled
    // before the fields of all files.
    [Template(TEMPLATE, "UIRoot/RunwayCanvas", "WardrobeCanvas", RegisterDispatcher = true)] RectTransform CanvasTr { get; set; } = null!;

    [Template(TEMPLATE, ChildPath = "WardrobePanel")] readonly RectTransform panelTr = null!;
    [Template(TEMPLATE, ChildPath = "BottomButtons")] readonly RectTransform bottomButtonsTr = null!;
    [Template(TEMPLATE, ChildPath = "LeftButtons")] readonly RectTransform leftButtonsTr = null!;
    [Template(TEMPLATE, ChildPath = "ScreenshotButton")] readonly RectTransform screenshotButton = null!;

    [Injection] readonly WardrobeModule wardrobeModule = null!;
    [Injection] readonly RunwayCanvasController runwayCanvasController = null!;
    [Injection] readonly CharacterViewModule characterViewModule = null!;

    [Managed] SlidingPanel panel = null!, bottomButtons = null!, leftButtons = null!;

    /// <summary>The current action that takes more than a frame, such as entering or buying. Buttons do nothing meanwhile.</summary>
    [Managed] Chore? errand;

    /// <summary>The character that is dressed; null while the screen is closed.</summary>
    Character? targetCharacter;
    bool isVisible;

    Character Target => targetCharacter ?? throw new InvalidOperationException("The wardrobe is closed");
    CompositeRigCharacter Figure => runwayCanvasController.RigCharacter;
    bool IsBusy => errand is { IsExecuting: true };
    bool TakesInput => isVisible && !IsBusy;

    public override void OnRegistered()
    {
        CanvasTr.SetActive(false);
        var y = panelTr.AnchoredPosition.Y;
        panel = new(panelTr, hidden: () => new(panelTr.Rect.width + 10, y), shown: () => new(PANEL_X, y));
        bottomButtons = new(bottomButtonsTr, hidden: new Vector2(0, -2 * BOTTOM_BUTTONS_Y), shown: new Vector2(0, BOTTOM_BUTTONS_Y));
        leftButtons = new(leftButtonsTr, hidden: new Vector2(LEFT_BUTTONS_HIDDEN_X, 0), shown: Vector2.Zero);
        SetUpTabs();
        BakeCustomizableCharacters();
    }

    public override void OnUnregistering()
    {
        if (isVisible) SoundModule.SwitchAudioSnapshot("Snapshot");
        CostumeStorage.ClearMannequinOverrides();
        ClearItemViews(updateWardrobeMenu: true);
        targetCharacter = null;
        ClearCharacterThumbnails();
    }

    public void Show(bool immediately)
    {
        if (isVisible || targetCharacter == null) return;
        isVisible = true;
        SoundModule.SwitchAudioSnapshot("Snapshot_runway");
        SoundModule.PlaySound("RunwayOpen");
        CanvasTr.SetActive(true);
        panel.Show(immediately);
        bottomButtons.Show(immediately);
        leftButtons.Show(immediately);
        OpenTab(OrWhereClothesAre(jacketTab));
        if (activeTab!.ShowsFace) ZoomRunwayCanvas(zoomIn: true);
    }

    public void Hide(bool immediately)
    {
        if (!isVisible) return;
        isVisible = false;
        SoundModule.PlaySound("RunwayClose");
        SoundModule.SwitchAudioSnapshot("Snapshot");
        SetCharacterShortcutVisible(false);
        panel.Hide(immediately, arrived: () => CanvasTr.SetActive(false));
        bottomButtons.Hide(immediately);
        leftButtons.Hide(immediately);
        activeTab = null;
    }

    /// <summary>Closes the screen without buying or putting on anything.</summary>
    /// <param name="immediately">Skips the transition, for another screen that covers this one.</param>
    IEnumerator Close(bool immediately)
    {
        if (!immediately) yield return TransitionManager.TransitionOn(TransitionType.Focus, fadeBGM: false);
        Leave();
        if (!immediately) TransitionManager.TransitionOff();
        new AttendanceModule.CheckAttendanceRequest().Request();
    }

    static void SetStatus(StatusType visible, StatusType forced = StatusType.None) =>
        new PlayerStatus.SetVisibleCall { Tag = statusTag, VisibleStatus = visible, ForcedVisibleStatus = forced, ChangeEnable = true }.Dispatch();

    void Run(IEnumerator routine)
    {
        // The variable is set before the first step runs, because that step may already cause the next message.
        errand = Chore.Create(routine);
        // An errand that fails may have hidden the buttons that lead out.
        errand.WhenFailed(Leave);
        errand.Execute();
    }

    IEnumerator Enter(EnterRequest request, Character character)
    {
        var isDefault = request.TargetCharacter == null;
        yield return AtEnd.Answer(request);
        yield return TransitionManager.TransitionOn(TransitionType.Focus, fadeBGM: false);
        if (!character.IsMannequin) yield return RebuildCharacterShortcuts();

        ClearItemViews(updateWardrobeMenu: false);
        CostumeStorage.ClearMannequinOverrides();
        targetCharacter = character;
        screenshotButton.SetActive(GameSystem.IsConfigOn("UseScreenshotFeature") && !character.IsMannequin);
        ShowOnRunway();
        // While a transition covers the screen, there is time for a frame between the slow steps.
        yield return WaitFor.Update();
        var choice = wardrobeModule.GetAllValidCostumes(Target.CharacterId);
        foreach (var tab in costumeTabs)
        {
            BuildList(tab, choice[tab.ItemType]);
            yield return WaitFor.Update();
        }
        FinishLists();
        SetUpColors();
        characterSelectButton.SetActive(!character.IsMannequin);
        UpdateMannequinButtons();
        UpdateCharacterShortcut();
        // The list of characters opens when others than Ziriz have new costumes.
        SetCharacterShortcutVisible(isDefault && wardrobeModule.HasAnyUnseenCostume() && !HasNews(character));
        Show(immediately: true);
        yield return WaitFor.Update();

        SetupTutorial();
        TransitionManager.TransitionOff();
        request.ReplyResult(success: true);
    }

    void ShowOnRunway()
    {
        const float X = RunwayCanvasController.WARDROBE_MODE_CANVAS_X_POSITION;
        new RunwayCanvasController.ShowCall { CharacterId = Target.CharacterId, RunwayPosition = X, Immediately = true }.Dispatch();
        SetStatus(StatusType.None, forced: StatusType.EventTicket);
    }

    /// <summary>Prepares the screen for another character or body while the runway stays open.</summary>
    void SetupCharacterWardrobe()
    {
        var id = Target.CharacterId;
        if (runwayCanvasController.SelectedCharacterId != id) new RunwayCanvasController.ChangeCharacterCall { CharacterId = id }.Dispatch();
        BuildLists();
        SetUpColors();
    }

    void SetUpColors()
    {
        isCustomizable = (Target.Specialty & CharacterSpecialty.Customizable) != 0;
        customizeTab.Toggle.SetActive(isCustomizable);
        InitializeCustomizeTab();
    }

    /// <summary>Closes the wardrobe; every exit ends here.</summary>
    void Leave()
    {
        Hide(immediately: true);
        ClearItemViews(updateWardrobeMenu: true);
        ReleaseCustomizeTab();
        CostumeStorage.ClearMannequinOverrides();
        ClearTutorial(TownTutorial.Kind.SelectWardrobeConfirm);
        targetCharacter = null;
        DispatchClosing();
    }

    static void DispatchClosing()
    {
        new Closing().Dispatch();
        new RunwayCanvasController.HideCall { Immediately = true }.Dispatch();
        SetStatus(StatusType.All);
    }

    /// <summary>Opens the photo studio. Costumes that the player doesn't own are offered first, as they can't be on a photo.</summary>
    IEnumerator TakePictures()
    {
        var check = ChoreReturn.Call(CheckCostume());
        yield return check;
        if (!check.Value) yield break;
        SetStatus(StatusType.None);
        UpdateTutorial(visible: false);
        yield return WaitFor.Reply(new RunwayCanvasController.ScreenshotModeReqeust { Type = ScreenshotModeType.Default });
        SetStatus(StatusType.None, forced: StatusType.EventTicket);
        UpdateTutorial(visible: true);
    }

    [RequestHandler]
    void Handler(EnterRequest request)
    {
        var character = request.TargetCharacter ?? characterViewModule.FindCharacter(CharacterViewModule.DEFAULT_CHARACTER_ID);
        if (IsBusy || character == null || character == targetCharacter) request.ReplyResult(success: false);
        else Run(Enter(request, character));
    }

    [Handler("./CloseButton")]
    void Handler_CloseButton(InputAssistant.Clicked msg)
    {
        if (!TakesInput) return;
        SoundModule.PlaySound("ButtonClick");
        Run(Close(immediately: false));
    }

    [Handler]
    void Handler(BackKeyModule.CloseWardrobeCall call)
    {
        if (TakesInput) Run(Close(immediately: false));
    }

    /// <summary>Closes the screen when the dialog of the runway mileage opens, as it covers the whole window.</summary>
    [Handler]
    void Handler(Dialog.Opened msg)
    {
        if (!isVisible || msg.Dialog is not RunwayMileageDialog) return;
        errand.SafeCancel();
        Run(Close(immediately: true));
    }

    [Handler("./ScreenshotButton")]
    void Handler_ScreenshotButton(InputAssistant.Clicked msg)
    {
        if (!TakesInput) return;
        SoundModule.PlaySound("ButtonClick");
        Run(TakePictures());
    }

    [Handler] void Handler(ShowCall call) => Show(call.Immediately);
    [Handler] void Handler(HideCall call) => Hide(call.Immediately);

    /// <summary>Gives haptic feedback for all buttons of the town whose screens don't handle the click themselves.</summary>
    [Handler]
    void Handler_AnyClick(InputAssistant.Clicked msg) => HapticModule.TriggerHaptic(HapticType.UI, delay: 0);

    [Handler(Local = true)]
    void Handler_OwnClick(InputAssistant.Clicked msg) => HapticModule.TriggerHaptic(HapticType.UI, delay: 0);
}
