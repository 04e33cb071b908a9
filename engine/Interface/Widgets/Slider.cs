/*
 * Turns the pointer's horizontal place on the track into a number between two limits and shows it
 * by fill and handle. Presses and drags go through Follow to Set, which stores the number, updates
 * the picture and may raise Changed. The stored number can lie outside the limits, so readers use
 * Value, which limits it on each read. Changing a limit runs the stored number through Set again,
 * without an event.
 */
namespace Engine;

/// <summary>A number chosen by pulling a handle from left to right.</summary>
public class Slider : Selectable, IDrag, IPotentialDrag
{
    float min, max = 1, current;
    bool wholeNumbers;
    RectTransform? fill, handle;

    public float Min
    {
        get => min;
        set
        {
            min = value;
            SetQuietly(current);
        }
    }

    public float Max
    {
        get => max;
        set
        {
            max = value;
            SetQuietly(current);
        }
    }

    public float Value { get => Limited(current); set => Set(value, true); }
    public bool WholeNumbers
    {
        get => wholeNumbers;
        set
        {
            wholeNumbers = value;
            SetQuietly(current);
        }
    }

    /// <summary>Reaches from the left end to the value.</summary>
    public RectTransform? Fill
    {
        get => fill;
        set
        {
            fill = value;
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

    public event Action<float>? Changed;

    public void SetQuietly(float value) => Set(value, false);

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        Follow(e);
    }

    /// <summary>So that a list does not take the pull away from its sliders.</summary>
    public void OnPotentialDrag(PointerEvent e) { }
    public void OnDrag(PointerEvent e) => Follow(e);

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        Show();
    }

    void Follow(PointerEvent e)
    {
        if (e.Button != PointerButton.Left || !IsInteractable()) return;
        var track = handle && handle!.Parent is RectTransform way ? way : RectTr;
        if (!RectUtility.ToLocal(track, e.Position, SeenBy, out var local) || track.Rect.width <= 0) return;
        // With limits 0 and 10, a pointer 50 along a track of 200 gives 2.5; whole numbers make
        // that 2, as MathF.Round takes halves to the even neighbour.
        Value = min + (max - min) * Math.Clamp((local.X - track.Rect.x) / track.Rect.width, 0, 1);
    }

    void Set(float value, bool tell)
    {
        value = float.IsNaN(value) ? min : value;
        // Compares limited values, so a new wish that ends at the same limit raises nothing.
        var before = Value;
        // Asleep the wish is kept as it is: a template may name the value before its limits.
        current = IsActiveAndEnabled ? Limited(value) : value;
        Show();
        if (tell && Value != before) Changed?.Invoke(Value);
    }

    float Limited(float value)
    {
        // Math.Clamp throws when the limits are crossed, so min wins then.
        value = max < min ? min : Math.Clamp(value, min, max);
        return wholeNumbers ? MathF.Round(value) : value;
    }

    void Show()
    {
        // Equal or crossed limits show as 0 rather than dividing by zero or less.
        var part = max > min ? (Value - min) / (max - min) : 0;
        Filling.Show(fill, part);
        if (!handle) return;
        // Only X moves; the handle keeps its vertical anchors.
        handle!.AnchorMin = handle.AnchorMin with { X = part };
        handle.AnchorMax = handle.AnchorMax with { X = part };
    }
}
