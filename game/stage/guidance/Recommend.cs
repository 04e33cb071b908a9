/*
 * Drives one pooled highlight sprite: Show starts the pulse, Stop starts the fade from the current
 * glow, and Update, called repeatedly, sets the alpha and finally cleans up.
 */
namespace Varnok;

/// <summary>The glow of a hint in one cell. It returns to its pool when it has faded.</summary>
public class Recommend : PoolableEntity
{
    const float HIGHLIGHT_ALPHA_RATIO = 0.4f, FADE_TIME = 0.5f;

    [TemplatePool("Stage/Highlight", "2DRoot/Background")] readonly Transform root = null!;
    [TemplatePool("Stage/Highlight", "2DRoot/Background")] readonly SpriteRenderer sprite = null!;
    float startTime, stopTime, stopAlpha;
    bool isStopping;

    /// <summary>Shows the glow, which pulses until it is stopped.</summary>
    public void Show(PointI cell)
    {
        Coordinates.SetCell(root, cell);
        root.SetActive(true);
        startTime = Time.Now;
        Update();
    }

    public void Stop()
    {
        // A second call would restart the fade.
        if (isStopping) return;
        (isStopping, stopTime, stopAlpha) = (true, Time.Now, GetGlow());
    }

    public override void Update()
    {
        // After 0.25 seconds fading is 0.5; the cubic ease then leaves 1/8 of stopAlpha.
        var fading = isStopping ? (Time.Now - stopTime) / FADE_TIME : 0;
        if (fading >= 1) Cleanup();
        else SetAlpha(isStopping ? stopAlpha * (1 - Easing.CubicOut(fading)) : GetGlow());
    }

    protected override bool OnSetup()
    {
        // A reused entity still has this set from its last fade, and would fade instead of
        // pulsing.
        isStopping = false;
        return true;
    }

    protected override void OnCleanup() => root.SetActive(false);

    float GetGlow() => Easing.BackOut(Easing.CubicIn(EngineMath.PingPong(Time.Now - startTime, 1)));

    void SetAlpha(float alpha) => sprite.Color = sprite.Color.WithAlpha(alpha * HIGHLIGHT_ALPHA_RATIO);
}
