/*
 * Turns a press or drag along a track into a number between two limits and shows it through
 * anchors. Pointer events go through Follow to the Value setter; it and SetQuietly both end in
 * Set, which stores, redraws and perhaps raises Changed. Reads of Value apply the limits again,
 * since the stored number may lie outside them.
 */
namespace Engine;

/// <summary>Lets one choose a number by pulling a handle from left to right.</summary>
public class Slider : Selectable, IDrag
{
    float current;

    public float Min
    {
        get;
        set
        {
            field = value;
            // Raises no Changed even if the value moves. On an active slider the clamped number
            // replaces the old one, so widening the limits later doesn't restore it.
            SetQuietly(current);
        }
    }

    public float Max
    {
        get;
        set
        {
            field = value;
            SetQuietly(current);
        }
    } = 1;

    public float Value { get => Limited(current); set => Set(value, tell: true); }
    public bool WholeNumbers
    {
        get;
        set
        {
            field = value;
            SetQuietly(current);
        }
    }

    /// <summary>The bar that reaches from the left end to the value.</summary>
    public RectTransform? Fill
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    public RectTransform? Handle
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
        Follow(e);
    }

    public void OnDrag(PointerEvent e) => Follow(e);

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        Show();
    }

    void Follow(PointerEvent e)
    {
        if (e.Button != PointerButton.Left || !IsInteractable()) return;
        var track = Handle && Handle!.Parent is RectTransform way ? way : RectTr;
        if (!RectUtility.ToLocal(track, e.Position, SeenBy, out var local) || track.Rect.width <= 0) return;
        // With limits 0 and 10, a touch three quarters along gives 7.5, which WholeNumbers turns
        // into 8.
        Value = Min + (Max - Min) * Math.Clamp((local.X - track.Rect.x) / track.Rect.width, 0, 1);
    }

    void Set(float value, bool tell)
    {
        value = float.IsNaN(value) ? Min : value;
        // Compared after limiting, so a drag within one whole step raises no event.
        var before = Value;
        // While asleep the value is kept unchecked, since a template may name it before its limits.
        current = IsActiveAndEnabled ? Limited(value) : value;
        Show();
        if (tell && Value != before) Changed?.Invoke(Value);
    }

    float Limited(float value)
    {
        // Math.Clamp throws when Min exceeds Max, which can happen between setting the two.
        value = Max < Min ? Min : Math.Clamp(value, Min, Max);
        return WholeNumbers ? MathF.Round(value) : value;
    }

    void Show()
    {
        // Equal limits would divide by zero.
        var part = Max > Min ? (Value - Min) / (Max - Min) : 0;
        Filling.Show(Fill, part);
        if (!Handle) return;
        Handle!.AnchorMin = Handle.AnchorMin with { X = part };
        Handle.AnchorMax = Handle.AnchorMax with { X = part };
    }
}
