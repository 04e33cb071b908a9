namespace Varnok;

// This part moves the camera for cutscenes and screens: a zoom, a focus that moves to a place, and a trace that follows somebody.
public partial class TownCameraController
{
    const float SMOOTH_ZOOM_DEFAULT_TIME = 0.5f;
    const float TRACE_DEFAULT_SPEED = 2, TRACE_CAMERA_ORTHOGRAPHIC_SIZE = 1.5f;

    /// <summary>How far above its feet the camera looks at a single target, so that the face is in the middle.</summary>
    const float TRACE_CAMERA_MARGIN_Y = 0.45f;

    SmoothZoomParameter? zoom;
    FocusCameraParameter? focus;
    TraceCameraParameter trace;

    /// <summary>The state to which a smooth zoom returns.</summary>
    State originalState;

    readonly record struct SmoothZoomParameter(float StartCameraSize, float EndCameraSize, Func<float, float> EasingFunc, double StartTime, float Duration);

    /// <param name="EndCameraPosition">The goal; null for wherever the traced targets are.</param>
    readonly record struct FocusCameraParameter(Vector2 StartCameraPosition, Vector2? EndCameraPosition, double StartTime, float Duration);

    readonly record struct TraceCameraParameter(SceneNode[]? Targets, Vector3 Offset, bool SkipCameraPosCorrection);

    /// <summary>Whether the camera is still on its way to where a cutscene or a screen has sent it.</summary>
    public static bool IsUnderway => Instance is { zoom: not null } or { focus: not null };

    public static void FocusCharacter(string characterId, float cameraSize, Vector3 offset, float duration)
    {
        if (FindCharacter(characterId) is { } character) FocusPosition(character.GetSceneNode().Transform.Position + offset, cameraSize, duration);
    }

    public static void FocusPosition(Vector3 position, float cameraSize, float duration)
    {
        if (Instance is not { } town) return;
        town.trace = default;
        town.ZoomInOutCamera(cameraSize, duration);
        town.StartFocus(position.AsVector2(), duration);
    }

    /// <summary>Gives the camera back to the player, unless somebody else has taken it meanwhile.</summary>
    public static void EndFocus()
    {
        if (GetCameraMode() == State.Focus) SetCameraMode(State.Idle);
    }

    /// <summary>Moves the camera to Ziriz at once, each time to a slightly different place.</summary>
    public static void FocusDefaultCharacterInstantly()
    {
        if (Instance is not { } town || FindCharacter(CharacterViewModule.DEFAULT_CHARACTER_ID) is not { } character) return;
        town.camera.Transform.LocalPosition = town.CalcRandomCameraPosBasedOnCharacter(character, town.camera.OrthographicSize);
    }

    public static void TraceCharacter(string characterId, float cameraSize, Vector3 offset, float duration)
    {
        if (FindCharacter(characterId) is { } character) TraceCharacter(character, cameraSize, duration, offset, skipCameraPosCorrection: false);
    }

    public static void TraceCharacter(Character character, float cameraSize, float zoomDuration, Vector3 offset, bool skipCameraPosCorrection)
    {
        if (Instance is not { } town) return;
        town.TraceTargetObject(character.GetSceneNode(), offset, zoomDuration, skipZoomInOutCamera: true, skipCameraPosCorrection: skipCameraPosCorrection);
        town.ZoomInOutCamera(cameraSize, zoomDuration, keepState: true);
    }

    /// <summary>Keeps the camera in the middle of those who talk.</summary>
    public static void TraceConversationPosition(List<string> characterNames, float cameraSize, Vector3 offset, float duration)
    {
        Instance?.ZoomInOutCamera(cameraSize, duration);
        Instance?.TraceTargetObjects([.. characterNames.Select(FindCharacter).OfType<Character>().Select(one => one.GetSceneNode())], offset, duration);
    }

    public static void StopTrace(bool skipCameraSizeChange) => Instance?.StopTraceTargetObject(skipCameraSizeChange);

    public Vector3 CalcRandomCameraPosBasedOnCharacter(Character character, float orthographicSize)
    {
        var stray = new Vector2(EngineRandom.ForLooks.Range(-1f, 1f), EngineRandom.ForLooks.Range(-0.25f, 0.25f));
        var place = character.GetBounds().Center.AsVector2() + stray * (orthographicSize - TRACE_CAMERA_ORTHOGRAPHIC_SIZE + 1);
        return new(place + CalcCameraCorrectionVector(place, orthographicSize), camera.Transform.LocalPosition.Z);
    }

    /// <param name="keepOriginalCameraSize">Whether the trace ends at the size remembered earlier, and not at the present one.</param>
    /// <param name="skipCameraPosCorrection">Whether the view may leave the map's border.</param>
    public void TraceTargetObject(
        SceneNode target, Vector3 offset, float duration,
        bool keepOriginalCameraSize = false, bool skipZoomInOutCamera = false, bool skipCameraPosCorrection = false)
    {
        if (CurrentState == State.Trace && trace.Targets is [var only] && only == target)
        {
            trace = trace with { Offset = offset };
            return;
        }
        if (CurrentState is not (State.Trace or State.Cutscene))
        {
            if (!keepOriginalCameraSize) originalCameraSize = camera.OrthographicSize;
            fsm.SwitchTo(State.Trace);
            if (!skipZoomInOutCamera) ZoomInOutCamera(TRACE_CAMERA_ORTHOGRAPHIC_SIZE, duration, keepState: true);
        }
        trace = new([target], offset, skipCameraPosCorrection);
        StartFocus(goal: null, duration);
    }

    /// <summary>Follows several targets without changing the state, for cutscenes.</summary>
    public void TraceTargetObjects(List<SceneNode> targets, Vector3 offset, float duration)
    {
        trace = trace with { Targets = [.. targets], Offset = offset };
        StartFocus(goal: null, duration);
    }

    public void StopTraceTargetObject(bool skipCameraSizeChange)
    {
        trace = default;
        fsm.SwitchTo(State.Idle);
        if (!skipCameraSizeChange && originalCameraSize > 0) ZoomInOutCamera(originalCameraSize, SMOOTH_ZOOM_DEFAULT_TIME);
    }

    /// <summary>Changes the camera's size, whatever the limits are. Without a duration, it only sets the size.</summary>
    /// <param name="keepState">Whether the present state goes on, because it runs zooms by itself.</param>
    public void ZoomInOutCamera(float size, float duration, Func<float, float>? easingFunc = null, bool keepState = false)
    {
        if (duration < FLOAT_TOLELANCE)
        {
            camera.OrthographicSize = size;
            return;
        }

        // The state changes first, because leaving a state ends its zoom.
        if (!keepState && CurrentState is not (State.Cutscene or State.Focus or State.SmoothZoom))
        {
            originalState = CurrentState;
            fsm.SwitchTo(State.SmoothZoom);
        }
        zoom = new(camera.OrthographicSize, size, easingFunc ?? Easing.CircInOut, Time.GameClock, duration);
    }

    public void RestoreInitialZoom() => ZoomInOutCamera(Math.Min(initialCameraSize, MaxCameraSize), SMOOTH_ZOOM_DEFAULT_TIME);

    static Character? FindCharacter(string characterId) => GameSystem.FindModule<CharacterViewModule>()?.FindCharacter(characterId);

    void StopScriptedMoves()
    {
        zoom = null;
        focus = null;
        trace = default;
    }

    void StartFocus(Vector2? goal, float duration)
    {
        focus = duration < FLOAT_TOLELANCE ? null : new(Position, goal, Time.GameClock, duration);
        if (focus == null) ChangeCameraPosition((goal ?? CalcTargetCenterPosition()) - Position);
    }

    /// <summary>Returns the middle of all targets that still exist; without any, the place where the camera is.</summary>
    Vector2 CalcTargetCenterPosition()
    {
        var sum = Vector3.Zero;
        var count = 0;
        foreach (var target in trace.Targets ?? [])
        {
            if (!target) continue;
            sum += target.Transform.Position;
            count++;
        }
        return count == 0 ? Position : (sum / count + trace.Offset).AsVector2() + new Vector2(0, count == 1 ? TRACE_CAMERA_MARGIN_Y : 0);
    }

    void UpdateSmoothZoom()
    {
        if (zoom is not { } running) return;
        var rate = (float)(Time.GameClock - running.StartTime) / running.Duration;
        var size = float.Lerp(running.StartCameraSize, running.EndCameraSize, running.EasingFunc(Math.Min(rate, 1)));
        if (rate >= 1 || Math.Abs(running.StartCameraSize - running.EndCameraSize) < FLOAT_TOLELANCE) zoom = null;
        SetSize(zoom == null ? running.EndCameraSize : size);
    }

    /// <summary>Moves the camera towards its goal. Returns false when there is none, or none any more.</summary>
    bool UpdateFocusCamera()
    {
        if (focus is not { } running) return false;
        var goal = running.EndCameraPosition ?? CalcTargetCenterPosition();
        var rate = (float)(Time.GameClock - running.StartTime) / running.Duration;
        if (rate >= 1 || Vector2.Distance(Position, goal) < FLOAT_TOLELANCE)
        {
            focus = null;
            return false;
        }
        ChangeCameraPosition(Vector2.Lerp(running.StartCameraPosition, goal, Easing.CubicInOut(rate)) - Position);
        return true;
    }

    void UpdateTraceCamera()
    {
        var way = CalcTargetCenterPosition() - Position;
        var length = way.Length();
        if (length >= FLOAT_TOLELANCE) ChangeCameraPosition(way * Math.Min(TRACE_DEFAULT_SPEED * Time.Delta / length, 1));
    }

    void UpdateScriptedMoves()
    {
        UpdateSmoothZoom();
        if (!UpdateFocusCamera() && CurrentState != State.Focus) UpdateTraceCamera();
    }

    /// <summary>Leaves the state where the camera is fixed, because only cutscenes may move that. Returns true if it did.</summary>
    bool LeaveIfFixed()
    {
        if (!townModule.IsFixedCameraRegion()) return false;
        fsm.SwitchTo(State.Idle);
        return true;
    }

    [FSM(State.SmoothZoom)]
    void UpdateZoomState(Updating msg)
    {
        if (LeaveIfFixed()) return;
        UpdateSmoothZoom();
        UpdateInertiaMove();
        if (zoom == null) fsm.SwitchTo(originalState);
    }

    [FSM(State.SmoothZoom)]
    void EndZoomState(EndState msg) => zoom = null;

    [FSM(State.Trace), FSM(State.Focus)]
    void UpdateTraceOrFocus(Updating msg)
    {
        if (!LeaveIfFixed()) UpdateScriptedMoves();
    }

    [FSM(State.Cutscene)]
    void UpdateCutscene(Updating msg) => UpdateScriptedMoves();

    [FSM(State.Trace), FSM(State.Cutscene), FSM(State.Focus)]
    void EndScriptedState(EndState msg) => StopScriptedMoves();
}
