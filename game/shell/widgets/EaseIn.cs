namespace Varnok;

/// <summary>Whenever its node is switched on, it grows or slides to its place instead of just being there. It fades in as well where there is a canvas group.</summary>
public class EaseIn : UIComponent
{
    public float Duration = 0.35f, Delay;
    public float FromScale = 0.5f;

    /// <summary>Where it comes from, seen from its place.</summary>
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
