/*
 * Computes easing curves as pure functions. Select uses the number of an Equation as an index into
 * Curves and returns the one-argument curve found there. In a family, the In and Out curves hold
 * the formula, and the InOut and OutIn curves typically join two half-size copies of them at 0.5;
 * ElasticInOut and BackInOut use settings of their own. The overloads with start, change and
 * duration scale these same curves.
 */
using System.Diagnostics;

namespace Quorin;

/// <summary>
/// Curves that speed up or slow down an animation: each maps progress from 0 to 1 onto 0 to 1. Progress outside that range is not
/// clamped.
/// </summary>
public static partial class Easing
{
    const float Overshoot = 1.70158f;

    /// <summary>Names the curves. Data files store the numbers, so don't reorder them.</summary>
    public enum Equation
    {
        Linear,
        QuadOut, QuadIn, QuadInOut, QuadOutIn,
        ExpoOut, ExpoIn, ExpoInOut, ExpoOutIn,
        CubicOut, CubicIn, CubicInOut, CubicOutIn,
        QuartOut, QuartIn, QuartInOut, QuartOutIn,
        QuintOut, QuintIn, QuintInOut, QuintOutIn,
        CircOut, CircIn, CircInOut, CircOutIn,
        SineOut, SineIn, SineInOut, SineOutIn,
        ElasticOut, ElasticIn, ElasticInOut, ElasticOutIn,
        BounceOut, BounceIn, BounceInOut, BounceOutIn,
        BackOut, BackIn, BackInOut, BackOutIn,
    }

    /// <summary>
    /// Indexed by the number of an Equation, so the entries must stand in the order of the enum; a
    /// new curve goes at the end of both.
    /// </summary>
    static readonly Func<float, float>[] Curves =
    [
        Linear,
        QuadOut, QuadIn, QuadInOut, QuadOutIn,
        ExpoOut, ExpoIn, ExpoInOut, ExpoOutIn,
        CubicOut, CubicIn, CubicInOut, CubicOutIn,
        QuartOut, QuartIn, QuartInOut, QuartOutIn,
        QuintOut, QuintIn, QuintInOut, QuintOutIn,
        CircOut, CircIn, CircInOut, CircOutIn,
        SineOut, SineIn, SineInOut, SineOutIn,
        ElasticOut, ElasticIn, ElasticInOut, ElasticOutIn,
        BounceOut, BounceIn, BounceInOut, BounceOutIn,
        BackOut, BackIn, BackInOut, BackOutIn,
    ];

    /// <summary>
    /// The cast to uint turns a negative number into a huge one, so a single comparison refuses
    /// values on both sides of the table.
    /// </summary>
    public static Func<float, float> Select(Equation eq) =>
        (uint)eq < (uint)Curves.Length ? Curves[(int)eq] : throw new UnreachableException("Unreachable");

    public static float Linear(float t) => t;

    public static float QuadOut(float t) => t * (2 - t);

    public static float QuadIn(float t) => t * t;

    /// <summary>
    /// Each half runs at double speed and half height: 0.25 gives QuadIn(0.5) / 2 = 0.125, and 0.75
    /// gives 0.5 + QuadOut(0.5) / 2 = 0.875. Both halves meet at 0.5.
    /// </summary>
    public static float QuadInOut(float t) => t < 0.5f ? QuadIn(2 * t) / 2 : 0.5f + QuadOut(2 * t - 1) / 2;

    public static float QuadOutIn(float t) => t < 0.5f ? QuadOut(2 * t) / 2 : 0.5f + QuadIn(2 * t - 1) / 2;

    /// <summary>
    /// Without the special case the curve would end at 1 - 2^-10, about 0.999, instead of 1. ExpoIn
    /// needs the same at 0.
    /// </summary>
    public static float ExpoOut(float t) => t == 1 ? 1 : 1 - PowerOfTwo(-10 * t);

    public static float ExpoIn(float t) => t == 0 ? 0 : PowerOfTwo(10 * (t - 1));

    public static float ExpoInOut(float t) => t < 0.5f ? ExpoIn(2 * t) / 2 : 0.5f + ExpoOut(2 * t - 1) / 2;

    public static float ExpoOutIn(float t) => t < 0.5f ? ExpoOut(2 * t) / 2 : 0.5f + ExpoIn(2 * t - 1) / 2;

    /// <summary>
    /// An odd power keeps the minus sign of t - 1, so 1 is added: 0.5 gives -0.125 + 1 = 0.875.
    /// </summary>
    public static float CubicOut(float t) => CubicIn(t - 1) + 1;

    public static float CubicIn(float t) => t * t * t;

    public static float CubicInOut(float t) => t < 0.5f ? CubicIn(2 * t) / 2 : 0.5f + CubicOut(2 * t - 1) / 2;

    public static float CubicOutIn(float t) => t < 0.5f ? CubicOut(2 * t) / 2 : 0.5f + CubicIn(2 * t - 1) / 2;

    /// <summary>
    /// An even power loses that sign, so it is subtracted from 1 instead: 0.5 gives 1 - 0.0625 =
    /// 0.9375.
    /// </summary>
    public static float QuartOut(float t) => 1 - QuartIn(t - 1);

    public static float QuartIn(float t) => t * t * t * t;

    public static float QuartInOut(float t) => t < 0.5f ? QuartIn(2 * t) / 2 : 0.5f + QuartOut(2 * t - 1) / 2;

    public static float QuartOutIn(float t) => t < 0.5f ? QuartOut(2 * t) / 2 : 0.5f + QuartIn(2 * t - 1) / 2;

    public static float QuintOut(float t) => QuintIn(t - 1) + 1;

    public static float QuintIn(float t) => t * t * t * t * t;

    public static float QuintInOut(float t) => t < 0.5f ? QuintIn(2 * t) / 2 : 0.5f + QuintOut(2 * t - 1) / 2;

    public static float QuintOutIn(float t) => t < 0.5f ? QuintOut(2 * t) / 2 : 0.5f + QuintIn(2 * t - 1) / 2;

    public static float CircOut(float t) => 1 - CircIn(1 - t);

    // Rounding can bring t slightly above 1, where the root would be NaN.
    public static float CircIn(float t) => 1 - MathF.Sqrt(Math.Max(1 - t * t, 0));

    public static float CircInOut(float t) => t < 0.5f ? CircIn(2 * t) / 2 : 0.5f + CircOut(2 * t - 1) / 2;

    public static float CircOutIn(float t) => t < 0.5f ? CircOut(2 * t) / 2 : 0.5f + CircIn(2 * t - 1) / 2;

    public static float SineOut(float t) => (float)Math.Sin(t * Math.PI / 2);

    public static float SineIn(float t) => 1 - (float)Math.Cos(t * Math.PI / 2);

    /// <summary>Fast at both ends, slow in the middle: the opposite of every other InOut curve.</summary>
    public static float SineInOut(float t) => SineOutIn(t);

    public static float SineOutIn(float t) => t < 0.5f ? SineOut(2 * t) / 2 : 0.5f + SineIn(2 * t - 1) / 2;

    public static float ElasticOut(float t) => t == 1 ? 1 : PowerOfTwo(-10 * t) * Swing(t, 0.3f) + 1;

    public static float ElasticIn(float t) => t == 1 ? 1 : -PowerOfTwo(10 * (t - 1)) * Swing(t - 1, 0.3f);

    public static float ElasticInOut(float t)
    {
        if (t == 1)
            return 1;
        // Runs from -1 to 1. In the middle, at 0, Swing gives -1 and both branches come to 0.5, so
        // they join without a jump.
        var u = 2 * t - 1;
        return u < 0
            ? -0.5f * PowerOfTwo(10 * u) * Swing(u, 0.45f)
            : 0.5f * PowerOfTwo(-10 * u) * Swing(u, 0.45f) + 1;
    }

    public static float ElasticOutIn(float t) => t < 0.5f ? ElasticOut(2 * t) / 2 : 0.5f + ElasticIn(2 * t - 1) / 2;

    public static float BounceOut(float t)
    {
        // 7.5625 is 2.75 squared, so this first arc reaches 1 just at t = 1 / 2.75.
        if (t < 1 / 2.75)
            return 7.5625f * t * t;
        // The later arcs reuse the same parabola, moved so that each starts from 1 and returns to
        // it. Despite its name, landing marks the middle of an arc, where the curve is furthest
        // from 1 and equals height: t = 0.5 gives 0.015625 + 0.75 = 0.765625.
        var (landing, height) = t < 2 / 2.75f ? (1.5f, 0.75f) : t < 2.5f / 2.75f ? (2.25f, 0.9375f) : (2.625f, 0.984375f);
        t -= landing / 2.75f;
        return 7.5625f * t * t + height;
    }

    public static float BounceIn(float t) => 1 - BounceOut(1 - t);

    public static float BounceInOut(float t) => t < 0.5f ? BounceIn(2 * t) / 2 : 0.5f + BounceOut(2 * t - 1) / 2;

    public static float BounceOutIn(float t) => t < 0.5f ? BounceOut(2 * t) / 2 : 0.5f + BounceIn(2 * t - 1) / 2;

    public static float BackOut(float t) => 1 - BackIn(1 - t);

    public static float BackIn(float t) => BackIn(t, Overshoot);

    /// <summary>
    /// Halving the curve would also halve its dip. The factor 1.525 makes up for that, so the
    /// result still leaves the range by about 0.1 at each end.
    /// </summary>
    public static float BackInOut(float t) => t < 0.5f
        ? BackIn(2 * t, Overshoot * 1.525f) / 2
        : 1 - BackIn(2 - 2 * t, Overshoot * 1.525f) / 2;

    public static float BackOutIn(float t) => t < 0.5f ? BackOut(2 * t) / 2 : 0.5f + BackIn(2 * t - 1) / 2;

    static float BackIn(float t, float overshoot) => t * t * ((overshoot + 1) * t - overshoot);

    static float PowerOfTwo(float exponent) => (float)Math.Pow(2, exponent);

    // A sine wave that starts a quarter of its period late.
    static float Swing(float t, float period) => (float)Math.Sin((t - period / 4) * 2 * Math.PI / period);
}
