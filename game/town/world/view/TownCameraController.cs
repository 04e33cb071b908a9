using System.Collections;

namespace Varnok;

/// <summary>Moves the town's camera. Its state says who controls it, and the view normally stays inside the map's border.</summary>
public partial class TownCameraController : Module
{
    const float DEFAULT_MIN_CAMERA_SIZE = 1.2f, DEFAULT_MAX_CAMERA_SIZE = 2.5f;
    const float OPENING_CAMERA_EFFECT_SIZE_DELTA = 0.5f, OPENING_CAMERA_EFFECT_DURATION = 1;
    const float FLOAT_TOLELANCE = 0.00001f;

    [SceneObject("2DRoot/Camera")] readonly Camera camera = null!;
    [SceneObject("2DRoot/ScreenBorder")] readonly RectTransform screenBorderRectTr = null!;

    [Injection] readonly TownModule townModule = null!;
    [Injection] readonly WorldMapModule worldMapModule = null!;

    [Managed] Chore? openingChore;

    readonly FSM<State> fsm = new();
    Rect screenRect;

    /// <summary>The aspect ratio of the window for which the limits were calculated.</summary>
    float fittedAspect;

    // The camera as the map has placed it.
    Vector3 initialCameraPosition;
    float initialCameraSize;

    /// <summary>The size to which the camera returns after following somebody, and after a cutscene.</summary>
    float originalCameraSize;
    bool isTutorial;

    public enum State { Idle, UserControl, SmoothZoom, Trace, Cutscene, Focus }

    /// <summary>Sent when another map has placed the camera.</summary>
    public class ReinitializeCall : MessageBase;

    /// <summary>Sent when the zoom is over with which the town begins.</summary>
    public class OpenningCompleted : MessageBase;

    public float MinCameraSize { get; set; } = DEFAULT_MIN_CAMERA_SIZE;
    public float MaxCameraSize { get; set; } = DEFAULT_MAX_CAMERA_SIZE;
    public State CurrentState => fsm.CurrentState;

    static TownCameraController? Instance => GameSystem.FindModule<TownCameraController>();

    // The camera never changes its depth, which plays no part in drawing.
    Vector2 Position => camera.Transform.LocalPosition.AsVector2();

    /// <summary>The largest size at which the view fits into the border.</summary>
    float FittingSize => Math.Min(screenRect.height, screenRect.width / camera.Aspect) / 2;

    /// <summary>Changes the state, and returns the one before.</summary>
    public static State SetCameraMode(State mode)
    {
        var before = GetCameraMode();
        Instance?.fsm.SwitchTo(mode);
        return before;
    }

    public static State GetCameraMode() => Instance?.CurrentState ?? State.Idle;
    public static float GetInitialCameraSize() => Instance?.initialCameraSize ?? 0;
    public static Vector3 GetInitialCameraPosition() => Instance?.initialCameraPosition ?? Vector3.Zero;

    public override void OnRegistered()
    {
        fsm.Setup(this, State.Idle);
        Initialize();
        if (!townModule.IsFixedCameraRegion()) FocusDefaultCharacterInstantly();
        openingChore = Chore.Execute(PlayOpening);
    }

    public override void OnUnregistering() => fsm.Cleanup();

    public override void Update()
    {
        // The world map takes the camera far beyond the border. If the window is resized meanwhile, the limits are updated afterwards.
        if (camera.Aspect != fittedAspect && !worldMapModule.IsWorldMapOpened()) FitToWindow();
        fsm.Update();
    }

    public bool IsControlBlocked() => isTutorial || CurrentState is not (State.Idle or State.UserControl);

    public void ChangeCameraPosition(Vector2 delta)
    {
        var position = Position + delta;
        camera.Transform.SetLocalPositionXY(position + CalcCameraCorrectionVector(position, camera.OrthographicSize));
    }

    /// <summary>Changes the size up to the limits, or as far beyond them as allowed. Returns whether the size is beyond one now.</summary>
    public bool ChangeCameraSize(float delta, float zoomInExcessiveSize = 0, float zoomOutExcessiveSize = 0)
    {
        SetSize(Math.Min(Math.Max(camera.OrthographicSize + delta, MinCameraSize - zoomInExcessiveSize), MaxCameraSize + zoomOutExcessiveSize));
        return camera.OrthographicSize < MinCameraSize || camera.OrthographicSize > MaxCameraSize;
    }

    /// <summary>Returns how far to move a view to bring it inside the border. One that is too large stays at the right and top.</summary>
    public Vector2 CalcCameraCorrectionVector(Vector2 position, float orthographicSize)
    {
        if (trace.SkipCameraPosCorrection) return Vector2.Zero;
        var half = new Vector2(camera.Aspect, 1) * (orthographicSize.Approximately(0) ? camera.OrthographicSize : orthographicSize);
        return Vector2.Min(Vector2.Max(position, screenRect.Min + half), screenRect.Max - half) - position;
    }

    void Initialize()
    {
        originalState = State.Idle;
        needCameraSizeCorrection = false;
        StopAllMoves();
        var border = screenBorderRectTr.Rect;
        screenRect = new(border.Position + screenBorderRectTr.LocalPosition.AsVector2(), border.Size);
        initialCameraSize = camera.OrthographicSize;
        initialCameraPosition = camera.Transform.LocalPosition;
        FitToWindow();
    }

    void FitToWindow()
    {
        fittedAspect = camera.Aspect;

        // The limit leaves room for a pinch that goes too far, so that nothing beyond the border is ever shown.
        MaxCameraSize = Math.Min(FittingSize, DEFAULT_MAX_CAMERA_SIZE) - PINCH_ZOOM_EXCESSIVE_SIZE;
        MinCameraSize = Math.Min(DEFAULT_MIN_CAMERA_SIZE, MaxCameraSize);
        if (CurrentState == State.Cutscene) SetSize(Math.Min(camera.OrthographicSize, FittingSize));
        else if (townModule.IsFixedCameraRegion()) RestoreFixedCamera();
        else ChangeCameraSize(0);
    }

    void RestoreFixedCamera()
    {
        camera.Transform.LocalPosition = initialCameraPosition;
        SetSize(Math.Min(initialCameraSize, FittingSize));
    }

    void SetSize(float size)
    {
        camera.OrthographicSize = size;
        ChangeCameraPosition(Vector2.Zero);
    }

    void StopAllMoves()
    {
        pan = default;
        StopScriptedMoves();
    }

    IEnumerator PlayOpening()
    {
        if (!townModule.IsFixedCameraRegion())
        {
            ChangeCameraSize(OPENING_CAMERA_EFFECT_SIZE_DELTA);
            ZoomInOutCamera(Math.Min(initialCameraSize, MaxCameraSize), OPENING_CAMERA_EFFECT_DURATION, Easing.QuartInOut);
        }
        yield return WaitFor.GameSeconds(OPENING_CAMERA_EFFECT_DURATION);
        yield return Exitable.Dispatch(new OpenningCompleted());
    }

    [Handler]
    void Handler(ReinitializeCall call) => Initialize();

    [Handler]
    void Handler(TownCutscene.CutsceneStarted msg)
    {
        StopAllMoves();
        originalCameraSize = camera.OrthographicSize;
    }

    [Handler]
    void Handler(TownCutscene.CutsceneEnded msg)
    {
        StopAllMoves();

        // A cutscene may begin in the photo studio, where the camera's size is too large for any other map.
        if (townModule.IsFixedCameraRegion()) RestoreFixedCamera();
        else ZoomInOutCamera(Math.Min(originalCameraSize, MaxCameraSize), SMOOTH_ZOOM_DEFAULT_TIME);
    }

    [Handler]
    void Handler(WorldMapModule.WorldMapOpened msg) => StopAllMoves();

    [Handler]
    void Handler(TownTutorial.Begin msg) => isTutorial |= msg.Kind != TownTutorial.Kind.None && !TownPopupSequenceModule.IsSequenceEnd();

    [Handler]
    void Handler(TownTutorial.End msg) => isTutorial = false;

    [Handler]
    void Handler(WardrobeCanvasController.TargetCharacterChanged msg)
    {
        if (msg.TargetCharacter != null) TraceTargetObject(msg.TargetCharacter.GetSceneNode(), offset: new(0, 0.45f, 0), duration: 0.7f);
    }

    [Handler]
    void Handler(TownCanvasController.CharacterSelectionEnded msg) => StopTraceTargetObject(skipCameraSizeChange: false);
}
