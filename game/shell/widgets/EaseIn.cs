namespace Varnok;

/// <summary>Lets an element grow, slide and fade in whenever its node is activated. Fading needs a canvas group.</summary>
public class EaseIn : UIComponent
{
    public float Duration = 0.35f, Delay;
    public float FromScale = 0.5f;

    /// <summary>The starting position, relative to the final one.</summary>
    public Vector2 Offset;

    CanvasGroup? group;
    Vector2 place;
    float time;

    protected override void OnWake()
    {
        group = GetComponent<CanvasGroup>();
        place = RectTr.AnchoredPosition;
    }

    protected override void OnEnable()
    {
        time = 0;
        Show(0);
    }

    protected override void OnDisable() => Show(1);

    protected override void OnUpdate()
    {
        if (time >= Delay + Duration) return;
        time += Time.UnscaledDelta;
        Show(Math.Clamp((time - Delay) / Duration, 0, 1));
    }

    void Show(float progress)
    {
        var eased = Easing.BackOut(progress);
        RectTr.LocalScale = new(float.Lerp(FromScale, 1, eased));
        if (Offset != Vector2.Zero) RectTr.AnchoredPosition = place + Offset * (1 - eased);
        if (group) group.Alpha = progress;
    }
}
