/*
 * Adapts the one-argument curves to a start value, a change and a duration. Each overload divides
 * the elapsed time by the duration, passes that progress to the curve of the same name, multiplies
 * the result by the change and adds the start. The shape of a curve therefore lives only in its
 * one-argument method, and editing it there changes both forms. No state is kept, so a caller may
 * ask for times in any order.
 */
namespace Quorin;

// Each curve with elapsed time t, start value b, change c and duration d: from b at time 0 to b + c at d.
public static partial class Easing
{
    /// <summary>
    /// The third argument is the change, not the end value: to go from 10 down to 4, pass b = 10
    /// and c = -6; with t = 1 and d = 4 this gives 10 - 6 * 0.25 = 8.5. A zero d throws nothing,
    /// since float division gives infinity or NaN.
    /// </summary>
    public static float Linear(float t, float b, float c, float d = 1) => b + c * Linear(t / d);

    /// <summary>
    /// Time isn't limited to d, so the caller has to stop or clamp it: this curve turns back after
    /// its end and is at b again when t = 2 * d.
    /// </summary>
    public static float QuadOut(float t, float b, float c, float d = 1) => b + c * QuadOut(t / d);

    public static float QuadIn(float t, float b, float c, float d = 1) => b + c * QuadIn(t / d);

    public static float QuadInOut(float t, float b, float c, float d = 1) => b + c * QuadInOut(t / d);

    public static float QuadOutIn(float t, float b, float c, float d = 1) => b + c * QuadOutIn(t / d);

    public static float ExpoOut(float t, float b, float c, float d = 1) => b + c * ExpoOut(t / d);

    public static float ExpoIn(float t, float b, float c, float d = 1) => b + c * ExpoIn(t / d);

    public static float ExpoInOut(float t, float b, float c, float d = 1) => b + c * ExpoInOut(t / d);

    public static float ExpoOutIn(float t, float b, float c, float d = 1) => b + c * ExpoOutIn(t / d);

    public static float CubicOut(float t, float b, float c, float d = 1) => b + c * CubicOut(t / d);

    public static float CubicIn(float t, float b, float c, float d = 1) => b + c * CubicIn(t / d);

    public static float CubicInOut(float t, float b, float c, float d = 1) => b + c * CubicInOut(t / d);

    public static float CubicOutIn(float t, float b, float c, float d = 1) => b + c * CubicOutIn(t / d);

    public static float QuartOut(float t, float b, float c, float d = 1) => b + c * QuartOut(t / d);

    public static float QuartIn(float t, float b, float c, float d = 1) => b + c * QuartIn(t / d);

    public static float QuartInOut(float t, float b, float c, float d = 1) => b + c * QuartInOut(t / d);

    public static float QuartOutIn(float t, float b, float c, float d = 1) => b + c * QuartOutIn(t / d);

    public static float QuintOut(float t, float b, float c, float d = 1) => b + c * QuintOut(t / d);

    public static float QuintIn(float t, float b, float c, float d = 1) => b + c * QuintIn(t / d);

    public static float QuintInOut(float t, float b, float c, float d = 1) => b + c * QuintInOut(t / d);

    public static float QuintOutIn(float t, float b, float c, float d = 1) => b + c * QuintOutIn(t / d);

    public static float CircOut(float t, float b, float c, float d = 1) => b + c * CircOut(t / d);

    public static float CircIn(float t, float b, float c, float d = 1) => b + c * CircIn(t / d);

    public static float CircInOut(float t, float b, float c, float d = 1) => b + c * CircInOut(t / d);

    public static float CircOutIn(float t, float b, float c, float d = 1) => b + c * CircOutIn(t / d);

    public static float SineOut(float t, float b, float c, float d = 1) => b + c * SineOut(t / d);

    public static float SineIn(float t, float b, float c, float d = 1) => b + c * SineIn(t / d);

    public static float SineInOut(float t, float b, float c, float d = 1) => b + c * SineInOut(t / d);

    public static float SineOutIn(float t, float b, float c, float d = 1) => b + c * SineOutIn(t / d);

    /// <summary>
    /// Swings past b + c before it settles there: with b = 0, c = 100 and d = 1 it is at about 135
    /// when t = 0.15.
    /// </summary>
    public static float ElasticOut(float t, float b, float c, float d = 1) => b + c * ElasticOut(t / d);

    public static float ElasticIn(float t, float b, float c, float d = 1) => b + c * ElasticIn(t / d);

    public static float ElasticInOut(float t, float b, float c, float d = 1) => b + c * ElasticInOut(t / d);

    public static float ElasticOutIn(float t, float b, float c, float d = 1) => b + c * ElasticOutIn(t / d);

    public static float BounceOut(float t, float b, float c, float d = 1) => b + c * BounceOut(t / d);

    public static float BounceIn(float t, float b, float c, float d = 1) => b + c * BounceIn(t / d);

    public static float BounceInOut(float t, float b, float c, float d = 1) => b + c * BounceInOut(t / d);

    public static float BounceOutIn(float t, float b, float c, float d = 1) => b + c * BounceOutIn(t / d);

    public static float BackOut(float t, float b, float c, float d = 1) => b + c * BackOut(t / d);

    /// <summary>
    /// Starts by moving the other way: with b = 0, c = 100 and d = 1 it falls to about -10 near t =
    /// 0.42.
    /// </summary>
    public static float BackIn(float t, float b, float c, float d = 1) => b + c * BackIn(t / d);

    public static float BackInOut(float t, float b, float c, float d = 1) => b + c * BackInOut(t / d);

    public static float BackOutIn(float t, float b, float c, float d = 1) => b + c * BackOutIn(t / d);
}
