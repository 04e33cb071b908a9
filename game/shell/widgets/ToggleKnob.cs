namespace Varnok;

/// <summary>Slides the knob of the toggle beside it and blends its track over.</summary>
public class ToggleKnob : ScriptComponent
{
    const float SECONDS = 0.18f;

    public RectTransform? Knob;

    /// <summary>Lies on the track of the switched-off toggle.</summary>
    public Graphic? OnTrack;

    /// <summary>How far the knob goes.</summary>
    public float Travel;

    Toggle toggle = null!;
    Tween? tween;
    float place, offX;

    /// <summary>For whoever has set the toggle quietly while it shows.</summary>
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

    /// <summary>The value may have been set quietly while the toggle was out of sight.</summary>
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
