namespace Engine;

/// <summary>Shows which part of something is in view, and lets one move it.</summary>
public class Scrollbar : Selectable, IDrag
{
    float current, grip;

    /// <summary>The position of the view, from 0 to 1; 0 is at the left, or at the bottom of an upright bar.</summary>
    public float Value { get => current; set => Set(value, tell: true); }

    /// <summary>How much of the whole is in view, from 0 to 1.</summary>
    public float Size
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            Show();
        }
    } = 0.2f;

    public RectTransform? Handle
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    public bool Vertical
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    public event Action<float>? Changed;

    public void SetQuietly(float value) => Set(value, tell: false);

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (!IsInteractable() || !Find(e, out var place)) return;
        var low = current * (1 - Size);
        // The handle is held where it was touched. After a press beside it, its middle jumps to the finger.
        grip = place >= low && place <= low + Size ? place - low : Size / 2;
        OnDrag(e);
    }

    public void OnDrag(PointerEvent e)
    {
        if (Size < 1 && IsInteractable() && Find(e, out var place)) Value = (place - grip) / (1 - Size);
    }

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        Show();
    }

    bool Find(PointerEvent e, out float place)
    {
        place = 0;
        var track = Handle && Handle!.Parent is RectTransform way ? way : RectTr;
        if (!RectUtility.ToLocal(track, e.Position, SeenBy, out var local)) return false;
        var rect = track.Rect;
        var length = Vertical ? rect.height : rect.width;
        if (length <= 0) return false;
        place = (Vertical ? local.Y - rect.y : local.X - rect.x) / length;
        return true;
    }

    void Set(float value, bool tell)
    {
        value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
        if (value == current) return;
        current = value;
        Show();
        if (tell) Changed?.Invoke(current);
    }

    void Show()
    {
        if (!Handle) return;
        var (low, high) = (current * (1 - Size), current * (1 - Size) + Size);
        Handle!.AnchorMin = Vertical ? new(0, low) : new(low, 0);
        Handle.AnchorMax = Vertical ? new(1, high) : new(high, 1);
    }
}
