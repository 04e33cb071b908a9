using System.Collections;
using System.Diagnostics;

namespace Varnok;

// The part of the transitions that updates their materials, in real time, as a paused game can change screens too.
public partial class TransitionModule
{
    const int PATTERN_ROWS = 8;

    /// <summary>Frames drawn behind a curtain before it opens, as the first ones bring new pictures to the graphics card and take long.</summary>
    const int FRAMES_BEFORE_OPENING = 2;

    /// <summary>The smallest width of the soft edge, as the shader would divide by zero when the circle is closed.</summary>
    const float LEAST_EDGE = 1e-7f;

    static readonly int colorId = Shader.Id("_Color"), focusId = Shader.Id("_Focus"), radiusId = Shader.Id("_RadiusSqr");
    static readonly int progressId = Shader.Id("_Progress");
    static readonly Vector2[] corners = [new(-1, 1), new(-1, -1), new(1, 1), new(1, -1)];

    [AssetInstance("FX/Transition/Mat_FocusCurtain")] readonly Material focusMat = null!;
    [AssetInstance("FX/Transition/Mat_PointCurtain")] readonly Material pointMat = null!;
    [AssetInstance("FX/Transition/Mat_PatternSwipe")] readonly Material patternSwipeMat = null!;
    [AssetInstance("FX/Transition/Mat_Fade")] readonly Material fadeMat = null!;

    Vector2 focusPos, focusSizeMultiply;
    Color fadeColor;
    float screenAlpha, minRadius;

    /// <summary>The height of the screen divided by its width.</summary>
    float Ratio => canvasTr.Rect.height / canvasTr.Rect.width;

    public void DoFocus(TransitionDirection direction, Vector2 pos, float time) => DoTutorialFocus(direction, pos, time, 1, 0, Vector2.One);

    public void DoTutorialFocus(TransitionDirection direction, Vector2 pos, float time, float minAlpha, float minRadius, Vector2 multiply)
    {
        (focusPos, screenAlpha, this.minRadius, focusSizeMultiply) = (pos, minAlpha, minRadius, multiply);
        Begin(TransitionType.Focus, direction, time);
    }

    public void DoMoveFocus(Vector2 pos, float minRadius)
    {
        (focusPos, this.minRadius) = (pos, minRadius);
        PlaceFocus();
        // While it closes, the transition itself goes on to the new size.
        if (!IsInTransit) SizeFocus(minRadius);
    }

    public void DoPoint(TransitionDirection direction, Vector2 pos, float time)
    {
        focusPos = pos;
        Begin(TransitionType.Point, direction, time);
    }

    public void DoFade(TransitionDirection direction, Color color, float time)
    {
        fadeColor = color;
        Begin(TransitionType.Fade, direction, time);
    }

    public void DoPatternSwipe(TransitionDirection direction, float time) => Begin(TransitionType.PatternSwipe, direction, time);

    /// <summary>Returns the distance to the farthest corner, which is 1.41 from the middle of the screen.</summary>
    public static float CalculateMaxRadius(Vector2 pos)
    {
        var farthest = 0f;
        foreach (var corner in corners) farthest = MathF.Max(farthest, Vector2.DistanceSquared(pos, corner));
        return MathF.Sqrt(farthest);
    }

    /// <summary>Covers or uncovers the screen with the current type of transition.</summary>
    IEnumerator Leg(float duration, bool uncovers)
    {
        ClearAdditionalContents();
        return Type switch
        {
            TransitionType.Fade => FadeChore(duration, uncovers),
            TransitionType.Focus => FocusChore(duration, uncovers),
            TransitionType.Point => PointChore(duration, uncovers),
            TransitionType.PatternSwipe => PatternSwipeChore(duration, uncovers),
            _ => throw new UnreachableException("Unreachable")
        };
    }

    IEnumerator FadeChore(float duration, bool uncovers)
    {
        ChooseMaterial(fadeMat);
        return Sweep(duration, raw => fadeMat.SetColor(colorId, fadeColor with { a = uncovers ? 1 - raw : raw }), uncovers);
    }

    IEnumerator FocusChore(float duration, bool uncovers)
    {
        var maxRadius = CalculateMaxRadius(focusPos);
        PlaceFocus();
        focusMat.SetFloat("_ScreenAlpha", screenAlpha);
        ChooseMaterial(focusMat);
        return Sweep(duration, raw =>
        {
            var closed = Easing.CubicInOut(raw);
            SizeFocus(float.Lerp(maxRadius, minRadius, uncovers ? 1 - closed : closed));
        }, uncovers);
    }

    void PlaceFocus()
    {
        focusMat.SetVector(focusId, new(focusPos, 0, 0));
        // The bright area is as round in a high window as in a wide one.
        focusMat.SetVector("_SizeMultiply", new(focusSizeMultiply, 1 / focusSizeMultiply.X, Ratio / focusSizeMultiply.Y));
    }

    void SizeFocus(float radius)
    {
        var outer = MathF.Pow(radius * TransitionOptions.FocusOuterRate, 2);
        var inner = MathF.Pow(radius * TransitionOptions.FocusInnerRate, 2);
        focusMat.SetVector(radiusId, new(outer, inner, 1 / MathF.Max(outer - inner, LEAST_EDGE), 0));
    }

    IEnumerator PointChore(float duration, bool uncovers)
    {
        var maxRadius = CalculateMaxRadius(focusPos);
        pointMat.SetVector(focusId, new(focusPos, 0, 0));
        ChooseMaterial(pointMat);
        return Sweep(duration, raw => pointMat.SetFloat(radiusId, MathF.Pow(maxRadius * (uncovers ? raw : 1 - raw), 2)), uncovers);
    }

    /// <summary>Starts each patch a little after its neighbour, so that the last one ends on time.</summary>
    IEnumerator PatternSwipeChore(float duration, bool uncovers)
    {
        var columns = MathF.Round(PATTERN_ROWS / Ratio);
        var period = patternSwipeMat.GetFloat("_Period");
        var delay = columns + PATTERN_ROWS == 2 ? 1 : (1 - period) / (columns + PATTERN_ROWS - 2);
        patternSwipeMat.SetVector("_PatternFill", new(columns, PATTERN_ROWS, 0, 0));
        patternSwipeMat.SetVector("_InOutArg", uncovers ? new(1, -1, 0, 1) : new(0, 1, 1, -1));
        patternSwipeMat.SetVector("_Coeff", new(delay, 1.05f / period, 1, 1));
        ChooseMaterial(patternSwipeMat);
        return Sweep(duration, raw => patternSwipeMat.SetFloat(progressId, raw), uncovers);
    }

    /// <param name="apply">Called with the progress from 0 to 1, for covering as well as uncovering.</param>
    IEnumerator Sweep(float duration, Action<float> apply, bool uncovers)
    {
        if (uncovers) State = TransitionState.Out;
        for (var frames = uncovers ? FRAMES_BEFORE_OPENING : 0; frames > 0; frames--)
        {
            apply(0);
            yield return WaitFor.Update();
        }
        State = TransitionState.On;
        var began = Time.Clock;
        for (var raw = 0f; raw < 1;)
        {
            raw = duration > 0 ? Math.Clamp((float)(Time.Clock - began) / duration, 0, 1) : 1;
            apply(raw);
            yield return WaitFor.Update();
        }
        // The window may have changed since.
        apply(1);
    }

    void ChooseMaterial(Material material)
    {
        fsImage.Material = material;
        canvasTr.SetActive(true);
    }
}
