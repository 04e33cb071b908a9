namespace Varnok;

public enum TransitionType
{
    None,
    Fade,

    /// <summary>A circle with a soft edge closes around a point.</summary>
    Focus,

    /// <summary>A circle with a sharp edge closes around a point.</summary>
    Point,

    /// <summary>Patches cover the screen from one corner to the opposite one.</summary>
    PatternSwipe,
}

public enum TransitionDirection
{
    /// <summary>Covers the screen.</summary>
    Out,

    /// <summary>Uncovers the screen.</summary>
    In,

    /// <summary>Covers the screen and uncovers it again, each in half of the time.</summary>
    OutIn,
}

public enum TransitionState
{
    /// <summary>The screen is covered.</summary>
    Out,

    /// <summary>The screen is uncovered.</summary>
    In,

    /// <summary>A transition is running.</summary>
    On,
}
