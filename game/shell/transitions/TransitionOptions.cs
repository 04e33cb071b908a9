namespace Varnok.Model;

/// <summary>Values that tune how long transitions take and how soft their edge is.</summary>
[DevVariableGroup]
public static class TransitionOptions
{
    /// <summary>Seconds for each direction of Fade, Focus and Point.</summary>
    public static float FocusCurtainTime = 0.6f;
    public static float PatternSwipeTime = 0.6f;

    /// <summary>The edge of the focus fades between these two multiples of its radius.</summary>
    [DevVariableRange(1f, 2f)] public static float FocusOuterRate = 1.05f;
    [DevVariableRange(0f, 1f)] public static float FocusInnerRate = 0.9f;
}
