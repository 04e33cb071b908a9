/*
 * Keeps a position and a visible share, both from 0 to 1, and turns them into the handle's
 * anchors. A press notes where in the handle it fell, then OnDrag turns the pointer's place on the
 * track back into a value. Changes of value run through Set, which moves the handle and raises
 * Changed unless told to be quiet.
 */
namespace Engine;

/// <summary>Shows which part of something is in view, and moves it.</summary>
public class Scrollbar : Selectable, IDrag
{
    float current, size = 0.2f;
    bool vertical;
    RectTransform? handle;
    /// <summary>
    /// Distance from the handle's low end to the pointer, as a fraction of the track; set on press
    /// and read by each drag.
    /// </summary>
    float grip;

    /// <summary>0 to 1; upright ones have 0 at the bottom.</summary>
    public float Value { get => current; set => Set(value, true); }

    /// <summary>Part of the whole that shows.</summary>
    public float Size
    {
        get => size;
        set
        {
            size = Math.Clamp(value, 0, 1);
            Show();
        }
    }

    public RectTransform? Handle
    {
        get => handle;
        set
        {
            handle = value;
            Show();
        }
    }

    public bool Vertical
    {
        get => vertical;
        set
        {
            vertical = value;
            Show();
        }
    }

    public event Action<float>? Changed;

    public void SetQuietly(float value) => Set(value, false);

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (!IsInteractable() || !Find(e, out var place)) return;
        var low = current * (1 - size);
        // Held where it was touched; beside the handle its middle jumps to the finger.
        grip = place >= low && place <= low + size ? place - low : size / 2;
        OnDrag(e);
    }

    public void OnDrag(PointerEvent e)
    {
        // The low end travels only 1 - size: with size 0.2, grip 0.1 and place 0.6 the value is
        // 0.5 / 0.8 = 0.625. At size 1 there is no travel, and the division would be by zero.
        if (size < 1 && IsInteractable() && Find(e, out var place)) Value = (place - grip) / (1 - size);
    }

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        Show();
    }

    bool Find(PointerEvent e, out float place)
    {
        place = 0;
        // Anchors are fractions of the parent, so places are measured there too.
        var track = handle && handle!.Parent is RectTransform way ? way : RectTr;
        if (!RectUtility.ToLocal(track, e.Position, SeenBy, out var local)) return false;
        var rect = track.Rect;
        var length = vertical ? rect.height : rect.width;
        if (length <= 0) return false;
        place = (vertical ? local.Y - rect.y : local.X - rect.x) / length;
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
        if (!handle) return;
        // Value 0.5 at size 0.2 spans 0.4 to 0.6.
        var (low, high) = (current * (1 - size), current * (1 - size) + size);
        handle!.AnchorMin = vertical ? new(0, low) : new(low, 0);
        handle.AnchorMax = vertical ? new(1, high) : new(high, 1);
    }
}
