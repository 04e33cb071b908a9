namespace Varnok;

// This part lets the player drag and pinch the map. The left mouse button counts as a finger.
public partial class TownCameraController
{
    /// <summary>How much the speed so far and the newest speed count for the glide after a drag.</summary>
    const float PAN_VELOCITY_COEFFICIENT = 0.15f, TOUCH_VELOCITY_COEFFICIENT = 0.35f;
    const float MIN_PAN_MAGNITUDE_FOR_INERTIA_MOVE = 0.5f, INERTIA_TIME = 0.8f;

    /// <summary>Up to this length in seconds, the frame in which the button goes up can't slow the glide down.</summary>
    const float SHORT_FRAME = 0.045f;

    /// <summary>How much the size changes for each pixel of a pinch, and how far beyond the limits it may go meanwhile.</summary>
    const float PINCH_ZOOM_AMOUNT = 0.003f, PINCH_ZOOM_EXCESSIVE_SIZE = 0.25f;
    const int MAX_PAN_TOUCH_COUNT = 2;

    PanCameraParameter pan;
    bool needCameraSizeCorrection;

    struct PanCameraParameter
    {
        /// <summary>The point of the world that the fingers hold.</summary>
        public Vector2 PreviousPosition;
        public Vector2 PanVelocity;
        public int TouchCount;

        /// <summary>When the glide began; null while there is none.</summary>
        public double? TouchEndTime;
    }

    /// <summary>Lets the fingers that are down take hold of the map. Two of them can also pinch.</summary>
    public void StartPanCamera()
    {
        pan = new() { TouchCount = Math.Min(Input.Touches.Count, MAX_PAN_TOUCH_COUNT) };
        pan.PreviousPosition = CalcCenterOfPanTouches();
        fsm.SwitchTo(State.UserControl);
    }

    public void EndPanCamera(bool useInertia)
    {
        if (useInertia && pan.PanVelocity.Length() > MIN_PAN_MAGNITUDE_FOR_INERTIA_MOVE) pan.TouchEndTime = Time.GameClock;
        else pan = default;
        fsm.SwitchTo(State.Idle);
    }

    Vector2 CalcCenterOfPanTouches()
    {
        var count = Math.Min(Input.Touches.Count, pan.TouchCount);
        if (count == 0)
        {
            EngineConsole.Warning("TownCameraController.CalcCenterOfPanTouches, touchCount가 0입니다.");
            return Vector2.Zero;
        }
        var sum = Vector2.Zero;
        for (var i = 0; i < count; i++) sum += Input.Touches[i].Position;
        return camera.ScreenToWorld(new(sum / count, 0)).AsVector2();
    }

    void UpdatePan()
    {
        var delta = pan.PreviousPosition - CalcCenterOfPanTouches();
        ChangeCameraPosition(delta);

        // At the border, the fingers slip on the map, so that it follows at once when they turn back.
        pan.PreviousPosition = CalcCenterOfPanTouches();
        if (Input.Touches[0].DeltaTime is not (> FLOAT_TOLELANCE and var seconds)) return;
        var velocity = PAN_VELOCITY_COEFFICIENT * pan.PanVelocity + TOUCH_VELOCITY_COEFFICIENT * delta / seconds;
        // It holds only a part of the movement. In a longer one, the player may have put the map down.
        var isPart = Input.Touches[0].Phase == TouchPhase.Ended && seconds < SHORT_FRAME && velocity.Length() < pan.PanVelocity.Length();
        if (!isPart) pan.PanVelocity = velocity;
    }

    void UpdatePinchZoom(Touch first, Touch second)
    {
        if (first.TapCount == 0 || second.TapCount == 0) return;
        var spread = Vector2.Distance(first.Position, second.Position) - Vector2.Distance(first.Position - first.Delta, second.Position - second.Delta);
        needCameraSizeCorrection = ChangeCameraSize(-spread * PINCH_ZOOM_AMOUNT, PINCH_ZOOM_EXCESSIVE_SIZE, PINCH_ZOOM_EXCESSIVE_SIZE);
    }

    void UpdateInertiaMove()
    {
        if (pan.TouchEndTime is not { } began) return;
        var left = 1 - (float)(Time.GameClock - began) / INERTIA_TIME;
        if (left > 0) ChangeCameraPosition(pan.PanVelocity * left * Time.Delta);
        else pan = default;
    }

    [FSM(State.Idle)]
    void SpringBack(BeginState msg)
    {
        if (!needCameraSizeCorrection) return;
        needCameraSizeCorrection = false;
        ZoomInOutCamera(Math.Clamp(camera.OrthographicSize, MinCameraSize, MaxCameraSize), SMOOTH_ZOOM_DEFAULT_TIME);
    }

    [FSM(State.Idle)]
    void UpdateIdle(Updating msg) => UpdateInertiaMove();

    [FSM(State.UserControl)]
    void UpdateUserControl(Updating msg)
    {
        if (Input.Touches.Count == 0 || pan.TouchCount == 0) return;
        UpdatePan();
        if (Input.Touches.Count > 1) UpdatePinchZoom(Input.Touches[0], Input.Touches[1]);
    }
}
