/*
 * Copies each image of the camera through a material whose colour is animated. The static methods
 * look up the registered module and do nothing without one; fading in and out both go through
 * StartFade, which replaces a running fade. FadeIn enables the camera's image hook together with
 * the active flag, and SwitchOff ends both, after a fade to almost no alpha or on unregistering.
 */
using System.Collections;

namespace Varnok;

/// <summary>Fades the colours of the world towards a single tone, as far as the tone's alpha says. The interface isn't affected.</summary>
public class GrayScaleEffector : Module
{
    const float LEAST_ALPHA = 0.001f;

    [SceneObject("2DRoot/Camera")] readonly Camera camera = null!;
    [AssetInstance("FX/Mat_FsGrayScale")] readonly Material mat = null!;
    [Managed] Chore? fadeChore;
    bool active;

    public static bool IsActivated => GameSystem.FindModule<GrayScaleEffector>() is { active: true };
    public static Color CurrentColor => GameSystem.FindModule<GrayScaleEffector>()?.mat.Color ?? Color.Clear;

    public static void Activate(Color color, float duration, float delay) => GameSystem.FindModule<GrayScaleEffector>()?.FadeIn(color, duration, delay);

    public static void Deactive(float duration, float delay)
    {
        if (GameSystem.FindModule<GrayScaleEffector>() is { active: true } module) module.StartFade(module.mat.Color with { a = 0 }, duration, delay);
    }

    public override void OnUnregistering()
    {
        if (active) SwitchOff();
    }

    void FadeIn(Color color, float duration, float delay)
    {
        // A new effect starts from its own hue at zero alpha; one that is already active fades on
        // from its present colour.
        if (!active) mat.Color = color with { a = 0 };
        RenderImageAssistant.Enable(camera, this);
        active = true;
        StartFade(color, duration, delay);
    }

    void StartFade(Color to, float duration, float delay)
    {
        fadeChore?.Cancel();
        fadeChore = Chore.Execute(Fade, to, duration, delay);
    }

    IEnumerator Fade(Color to, float duration, float delay)
    {
        var from = mat.Color;
        if (from.a > 0 || to.a > 0)
        {
            if (delay > 0) yield return WaitFor.Seconds(delay);
            // A duration of 0 skips the loop, and with it the division. With a duration of 2, the
            // colour is a quarter of the way after 0.5 seconds.
            for (var began = TimeEx.Time; duration > 0 && TimeEx.Time - began < duration;)
            {
                mat.Color = Color.Lerp(from, to, (TimeEx.Time - began) / duration);
                yield return WaitFor.Update();
            }
            // The loop ends before the rate reaches 1, so the exact target is set here.
            mat.Color = to;
        }
        if (to.a < LEAST_ALPHA) SwitchOff();
    }

    void SwitchOff()
    {
        RenderImageAssistant.Disable(camera, false);
        active = false;
    }

    [Handler]
    void Handler(RenderImageAssistant.Rendered msg) => Graphics.Copy(msg.Source, msg.Dest, mat);
}
