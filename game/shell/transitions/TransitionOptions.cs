namespace Varnok.Model;

/// <summary>How long the curtains take, and how soft their edge is.</summary>
[DevVariableGroup]
public static class TransitionOptions
{
    /// <summary>Seconds of fade, focus and point, each way.</summary>
    public static float FocusCurtainTime = 0.6f;
    public static float PatternSwipeTime = 0.6f;

    /// <summary>The focus fades between these two multiples of its radius.</summary>
    [DevVariableRange(1f, 2f)] public static float FocusOuterRate = 1.05f;
    [DevVariableRange(0f, 1f)] public static float FocusInnerRate = 0.9f;
}
