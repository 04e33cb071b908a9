namespace Varnok;

/// <summary>Turns what fingers and mouse do on the map into moves of the camera and clicks on arrows, people and props.</summary>
public class TownCanvasController : Module
{
    /// <summary>The distance in pixels between press and release from which on a click counts as a drag.</summary>
    const float DRAG_DETECTION_FACTOR = 30;
    const float WHEEL_SCROLL_SPEED = 0.03f, SCROLL_PER_NOTCH = 4;
    const string PANEL = "TownCanvas/TownPanel";

    [SceneObject("UIRoot/TownCanvas")] readonly RectTransform canvasTr = null!;
    [SceneObject("2DRoot/Camera")] readonly Camera camera2D = null!;
    [SceneObject("UIRoot/Camera")] readonly Camera cameraUI = null!;

    [Injection] readonly TownCameraController cameraController = null!;
    [Injection] readonly TownModule townModule = null!;
    [Injection] readonly TownPortalModule townPortalModule = null!;
    [Injection] readonly CharacterViewModule characterViewModule = null!;
    [Injection] readonly TownInteraction townInteraction = null!;
    [Injection] readonly WorldMapModule worldMapModule = null!;

    readonly List<SpriteHitArea> hits = [];

    /// <summary>Who blocks input on the map at present.</summary>
    readonly HashSet<object> blockers = [];

    public class CharacterSelectionStarted : MessageBase
    {
        public Character TargetCharacter = null!;
    }

    public class CharacterSelectionEnded : MessageBase;

    // These modules are there for as long as the town is.
    [Requirement] public TownMenu TownMenu { get; private set; } = null!;
    [Requirement] public WardrobeCanvasController WardrobeCanvasController { get; private set; } = null!;
    [Requirement] public TownStoryDialogV2 TownStoryDialogV2 { get; private set; } = null!;
    [Requirement] public MailBoxDialog MailBoxDialog { get; private set; } = null!;
    [Requirement] public ChapterClearDialog ChapterClearDialog { get; private set; } = null!;
    [Requirement] public GameSettingDialog GameSettingDialog { get; private set; } = null!;
    [Requirement] public BGMPlayerCanvasController BGMPlayerCanvasController { get; private set; } = null!;

    /// <summary>Blocks input on the map until the end of the routine that yields this.</summary>
    public static ChoreInstruction Block()
    {
        var blocker = new object();
        SetBlockStatus(blocker, status: true);
        return AtEnd.GiveBack(() => SetBlockStatus(blocker, status: false));
    }

    /// <summary>Blocks input on the map until the same blocker allows it again. Blocking also ends a drag.</summary>
    public static void SetBlockStatus(object blocker, bool status)
    {
        if (GameSystem.FindModule<TownCanvasController>() is not { } input) return;
        if (!status) input.blockers.Remove(blocker);
        else if (input.blockers.Add(blocker) && input.IsDragging) input.cameraController.EndPanCamera(useInertia: false);
    }

    /// <summary>Allows input on the map, whoever has blocked it.</summary>
    public static void ForgetBlocks() => GameSystem.FindModule<TownCanvasController>()?.blockers.Clear();

    bool IsDragging => cameraController.CurrentState == TownCameraController.State.UserControl;

    public override void OnRegistered() => canvasTr.SetActive(true);
    public override void OnUnregistering() => canvasTr.SetActive(false);

    /// <summary>Whether the map ignores input, as it always does while the world map is open.</summary>
    public bool IsControlBlocked() => blockers.Count > 0 || cameraController.IsControlBlocked() || worldMapModule.IsWorldMapOpened();

    public bool IsCameraControlBlocked() => IsControlBlocked() || townModule.IsFixedCameraRegion();

    public bool CheckAndProcessPortalClicked(Vector2 screenPoint)
    {
        var clicked = townPortalModule.GetIndicatorList().Find(indicator =>
            indicator.Node.ActiveSelf && RectUtility.Contains(indicator.FindChildByName<RectTransform>("Arrow")!, screenPoint, cameraUI));
        if (clicked == null) return false;
        Acknowledge();
        new TownPortalModule.PortalIndicatorClicked { Tr = clicked }.Dispatch();
        return true;
    }

    public bool CheckAndProcessCharacterClicked(Vector2 screenPoint)
    {
        if (characterViewModule.FindCharacterByContainedPoint(ToWorld(screenPoint)) is not { } character) return false;
        HapticModule.TriggerHaptic(HapticType.UI, delay: 0);
        new CharacterSelectionStarted { TargetCharacter = character }.Dispatch();
        return true;
    }

    /// <summary>Starts the interaction of the front prop at this place that has one. Returns false when nothing starts.</summary>
    public bool CheckAndProcessPropClicked(Vector2 screenPoint)
    {
        SpriteHitArea.At(ToWorld(screenPoint), hits);
        foreach (var prop in hits.Select(hit => hit.GetComponent<Prop>()).OfType<Prop>())
            if (prop.FindActivePropInteractionId(townModule.CurrentRegionId, townModule.CurrentMap) is { Length: > 0 } id)
                return ProcessInteractionPropClicked(prop, id);
        return false;
    }

    public bool ProcessInteractionPropClicked(Prop prop, string townInteractionId)
    {
        if (!StartTownInteraction(townInteractionId)) return false;
        Acknowledge();
        prop.PlayBounceAnimation();
        return true;
    }

    public bool StartTownInteraction(string townInteractionId)
    {
        if (GameDB.TownInteractionTable.Contains(townInteractionId)) return townInteraction.PlayRandom(townInteractionId);
        EngineConsole.Warning("존재하지 않는 프랍 인터렉션입니다. ID: " + townInteractionId);
        return false;
    }

    [DevCommand("Varnok TOWN", "타이틀 화면으로 이동")]
    public void GoToTitle()
    {
        new DebugMenuCanvasController.CloseCall().Dispatch();
        new AppStateModule.ExitCall().Dispatch();
    }

    [DevCommand("Varnok Progress", "프랍 변경 초기화")]
    public void InitPropChangeHistory()
    {
        StoryStorage.PropChangeHistory.Clear();
        StorageModule.Save<StoryStorage>();
        townModule.LoadScene(townModule.CurrentRegionId, forcedLoad: true);
    }

    static void Acknowledge()
    {
        SoundModule.PlaySound("ButtonClick");
        HapticModule.TriggerHaptic(HapticType.UI, delay: 0);
    }

    Vector2 ToWorld(Vector2 screenPoint) => camera2D.ScreenToWorld(new(screenPoint, 0)).AsVector2();

    [Handler(PANEL)]
    void Handler_PointerDown(InputAssistant.PointerDown msg)
    {
        if (!IsCameraControlBlocked()) cameraController.StartPanCamera();
    }

    [Handler(PANEL)]
    void Handler_PointerUp(InputAssistant.PointerUp msg)
    {
        if (IsDragging) cameraController.EndPanCamera(useInertia: !msg.Data.IsCanceled);
    }

    [Handler(PANEL)]
    void Handler_Scroll(InputAssistant.Scrolled msg)
    {
        if (!IsCameraControlBlocked()) cameraController.ChangeCameraSize(-msg.Data.Scroll.Y * SCROLL_PER_NOTCH * WHEEL_SCROLL_SPEED);
    }

    [Handler(PANEL)]
    void Handler_Click(InputAssistant.PointerClicked msg)
    {
        var point = msg.Data.Position;
        if (Vector2.Distance(msg.Data.PressPosition, point) > DRAG_DETECTION_FACTOR) return;
        if (cameraController.CurrentState == TownCameraController.State.Trace)
        {
            // The camera also gets this message, and stops following the character.
            if (!CheckAndProcessCharacterClicked(point)) new CharacterSelectionEnded().Dispatch();
            return;
        }
        if (IsControlBlocked()) return;
        if (msg.Data.ClickCount > 1)
        {
            if (!IsCameraControlBlocked()) cameraController.RestoreInitialZoom();
            return;
        }
        if (!CheckAndProcessPortalClicked(point) && !CheckAndProcessCharacterClicked(point)) CheckAndProcessPropClicked(point);
    }
}
