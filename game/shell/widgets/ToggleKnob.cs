namespace Varnok;

/// <summary>Slides the knob of a toggle and changes the colour of its track.</summary>
public class ToggleKnob : ScriptComponent
{
    const float SECONDS = 0.18f;

    public RectTransform? Knob;

    /// <summary>The track of the switched-on toggle, which fades in over the other one.</summary>
    public Graphic? OnTrack;

    /// <summary>How far the knob moves.</summary>
    public float Travel;

    Toggle toggle = null!;
    Tween? tween;
    float place, offX;

    /// <summary>Moves the knob after the toggle was set without an event.</summary>
    public void Follow()
    {
        if (IsActiveAndEnabled) Slide(toggle.IsOn);
    }

    protected override void OnWake()
    {
        toggle = GetComponent<Toggle>()!;
        toggle.Changed += Slide;
        offX = Knob!.AnchoredPosition.X;
    }

    /// <summary>Shows the current value at once, as it may have changed without an event while the toggle was hidden.</summary>
    protected override void OnEnable() => Show(toggle.IsOn ? 1 : 0);

    protected override void OnDisable() => tween?.Kill();

    void Slide(bool on)
    {
        tween?.Kill();
        tween = Tween.Run(place, on ? 1 : 0, SECONDS, Easing.QuadInOut, Show);
    }

    void Show(float value)
    {
        place = value;
        Knob!.AnchoredPosition = Knob.AnchoredPosition with { X = offX + Travel * value };
        if (OnTrack) OnTrack.Color = OnTrack.Color with { a = value };
    }
}
