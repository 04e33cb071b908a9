namespace Engine;

/// <summary>Shows a part of larger content and scrolls it. Content that is pulled beyond its ends springs back.</summary>
public class ScrollRect : UIComponent, IPotentialDrag, IBeginDrag, IDrag, IEndDrag, IPointerScroll
{
    /// <summary>The speed that content keeps after a second, units for a notch of the wheel, and seconds to spring back.</summary>
    const float KeptSpeed = 0.135f, NotchUnits = 90, SpringSeconds = 0.1f;

    bool dragging;
    float barSeen = float.NaN;
    Vector2 lastPosition, wheelLeft;

    public RectTransform? Viewport { get; set; }
    public RectTransform? Content { get; set; }
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;
    public bool Inertia { get; set; } = true;

    /// <summary>Whether content that is smaller than the view rests in the middle; otherwise at the top or at the left.</summary>
    public bool Centered { get; set; }

    /// <summary>A scrollbar that shows and moves the position of the content.</summary>
    public Scrollbar? Bar { get; set; }

    /// <summary>How far the content is scrolled: 0 at the left, 1 at the right.</summary>
    [RunTimeOnly] public float HorizontalPosition { get => Position(0); set => MoveTo(0, value); }

    /// <summary>How far the content is scrolled: 0 at the bottom, 1 at the top.</summary>
    [RunTimeOnly] public float VerticalPosition { get => Position(1); set => MoveTo(1, value); }

    /// <summary>The speed at which the content glides on, in units a second.</summary>
    [RunTimeOnly] public Vector2 Velocity { get; set; }

    /// <summary>Raised whenever the content has moved, with the horizontal and vertical position.</summary>
    public event Action<Vector2>? Scrolled;

    RectTransform View => Viewport.OrNull() ?? RectTr;

    public void StopMovement() => (Velocity, wheelLeft) = (default, default);

    public void OnPotentialDrag(PointerEvent e)
    {
        if (e.Button == PointerButton.Left) StopMovement();
    }

    public void OnBeginDrag(PointerEvent e) => dragging = e.Button == PointerButton.Left && Content;

    public void OnDrag(PointerEvent e)
    {
        if (!dragging || !Content) return;
        var camera = SeenBy;
        if (!RectUtility.ToLocal(View, e.Position, camera, out var now) || !RectUtility.ToLocal(View, e.Position - e.Delta, camera, out var before)) return;
        // Moves on from where the content is now, since code may have moved it meanwhile.
        var (move, over, size) = (Free(now - before), Overshoot(default), View.Rect.Size);
        for (var axis = 0; axis < 2; axis++)
            if (over[axis] != 0 && over[axis] * move[axis] < 0)
                move[axis] *= Give(MathF.Abs(over[axis]), size[axis]);
        Content!.AnchoredPosition += move;
    }

    public void OnEndDrag(PointerEvent e)
    {
        // On a slow machine, the last frame may hold most of a flick. It can't slow the list down, as the button may go up early in it.
        var before = Velocity;
        if (dragging && Content && Time.UnscaledDelta > 0) MeasureSpeed(Time.UnscaledDelta);
        if (Velocity.Length() < before.Length()) Velocity = before;
        dragging = false;
        // What the wheel was turned during the drag would only scroll now.
        wheelLeft = default;
    }

    public void OnPointerScroll(PointerEvent e)
    {
        if (!Content || !IsActiveAndEnabled) return;
        Velocity = default;
        var notches = e.Scroll.Y * NotchUnits;
        wheelLeft += Vertical ? new Vector2(0, -notches) : Horizontal ? new Vector2(notches, 0) : default;
    }

    protected internal override void OnLateUpdate()
    {
        if (!Content) return;
        if (Bar) FollowBar();
        var seconds = Time.UnscaledDelta;
        if (seconds > 0)
        {
            if (dragging) MeasureSpeed(seconds);
            else Glide(seconds);
        }
        var position = Content!.AnchoredPosition;
        if (position == lastPosition) return;
        lastPosition = position;
        Scrolled?.Invoke(new(HorizontalPosition, VerticalPosition));
    }

    /// <summary>Keeps scrollbar and content together: the one that has been moved takes the other along.</summary>
    void FollowBar()
    {
        var axis = Bar!.Vertical ? 1 : 0;
        if (!float.IsNaN(barSeen) && Bar.Value != barSeen) MoveTo(axis, Bar.Value);
        var whole = Bounds().Size[axis];
        Bar.Size = whole > 0 ? Math.Min(View.Rect.Size[axis] / whole, 1) : 1;
        Bar.SetQuietly(Position(axis));
        barSeen = Bar.Value;
    }

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        dragging = false;
        StopMovement();
    }

    void MeasureSpeed(float seconds)
    {
        if (!Inertia) return;
        var speed = (Content!.AnchoredPosition - lastPosition) / seconds;
        Velocity = Vector2.Lerp(Velocity, speed, Math.Min(seconds * 10, 1));
    }

    void Glide(float seconds)
    {
        if (wheelLeft != default) FollowWheel(seconds);
        var (over, velocity, move) = (Overshoot(default), Velocity, Vector2.Zero);
        if (over == default && velocity == default) return;
        for (var axis = 0; axis < 2; axis++)
        {
            var speed = velocity[axis];
            if (over[axis] != 0)
            {
                move[axis] = EngineMath.SmoothDamp(0, over[axis], ref speed, SpringSeconds, delta: seconds);
                if (MathF.Abs(over[axis]) < 0.5f && MathF.Abs(speed) < 20) (move[axis], speed) = (over[axis], 0);
            }
            else
            {
                speed = Inertia ? speed * MathF.Pow(KeptSpeed, seconds) : 0;
                if (MathF.Abs(speed) < 1) speed = 0;
                move[axis] = speed * seconds;
            }
            velocity[axis] = speed;
        }
        Velocity = velocity;
        if (move != default) Content!.AnchoredPosition += move;
    }

    /// <summary>Scrolls a piece of the way that the wheel has asked for, but never beyond an end.</summary>
    void FollowWheel(float seconds)
    {
        var step = wheelLeft.LengthSquared() < 1 ? wheelLeft : wheelLeft * (1 - MathF.Exp(-seconds * 18));
        wheelLeft -= step;
        Content!.AnchoredPosition += step + Overshoot(step);
    }

    /// <summary>How far the content has to go back to fill the view again, after a move.</summary>
    Vector2 Overshoot(Vector2 move)
    {
        var (content, view) = (Bounds(), View.Rect);
        Vector2 back = default;
        for (var axis = 0; axis < 2; axis++)
        {
            if (axis == 0 ? !Horizontal : !Vertical) continue;
            var (low, high) = (content.Min[axis] + move[axis], content.Max[axis] + move[axis]);
            var (from, to) = (view.Min[axis], view.Max[axis]);
            if (high - low <= to - from) back[axis] = Centered ? (from + to - low - high) / 2 : axis == 0 ? from - low : to - high;
            else if (low > from) back[axis] = from - low;
            else if (high < to) back[axis] = to - high;
            if (MathF.Abs(back[axis]) < 0.01f) back[axis] = 0;
        }
        return back;
    }

    float Position(int axis)
    {
        if (!Content) return 0;
        var (content, view) = (Bounds(), View.Rect);
        var hidden = content.Size[axis] - view.Size[axis];
        if (hidden <= 0.01f) return axis == 0 ? 0 : 1;
        return (view.Min[axis] - content.Min[axis]) / hidden;
    }

    void MoveTo(int axis, float value)
    {
        if (!Content) return;
        var (content, view) = (Bounds(), View.Rect);
        var hidden = content.Size[axis] - view.Size[axis];
        if (hidden <= 0.01f) return;
        var move = view.Min[axis] - value * hidden - content.Min[axis];
        Content!.AnchoredPosition += axis == 0 ? new Vector2(move, 0) : new Vector2(0, move);
        StopMovement();
    }

    /// <summary>The rectangle of the content, in the coordinates of the view.</summary>
    Rect Bounds()
    {
        var bounds = RectUtility.BoundsIn(Content!, View);
        return Rect.FromMinMax(bounds.Min.X, bounds.Min.Y, bounds.Max.X, bounds.Max.Y);
    }

    Vector2 Free(Vector2 move) => new(Horizontal ? move.X : 0, Vertical ? move.Y : 0);

    /// <summary>How much of a pull counts: the further the content is beyond its end, the less it follows.</summary>
    static float Give(float over, float size) => size <= 0 ? 0 : 0.55f / MathF.Pow(1 + over * 0.55f / size, 2);
}
