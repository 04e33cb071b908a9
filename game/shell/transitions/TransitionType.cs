namespace Varnok;

public enum TransitionType
{
    None,
    Fade,

    /// <summary>A soft circle closes on a point.</summary>
    Focus,

    /// <summary>A sharp circle closes on a point.</summary>
    Point,

    /// <summary>Patches cover the screen from one corner to the other.</summary>
    PatternSwipe,
}

public enum TransitionDirection
{
    /// <summary>Covers the screen.</summary>
    Out,

    /// <summary>Uncovers it.</summary>
    In,

    /// <summary>One after the other, half the time each.</summary>
    OutIn,
}

public enum TransitionState
{
    /// <summary>The screen is covered.</summary>
    Out,

    /// <summary>The screen is free.</summary>
    In,

    /// <summary>A curtain moves.</summary>
    On,
}
