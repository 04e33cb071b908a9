/*
 * Keeps an animation running for a fixed number of game seconds, then lets it end. Start sets no
 * Use flag, so the animator combines nothing from it during the wait.
 */
using System.Collections;

namespace Varnok;

// Stand-ins that only take their time, until each kind has its own file.

public abstract class TimedAnimation(float seconds) : TileAnimation
{
    protected override IEnumerator Start()
    {
        yield return WaitFor.GameSeconds(seconds);
    }
}

public class SwapAnimation() : TimedAnimation(0.2f);
public class SwapFailAnimation() : TimedAnimation(0.4f);
public class MoveFailAnimation() : TimedAnimation(0.33f);
public class LandingAnimation() : TimedAnimation(0.33f);
public class RelocatingAnimation() : TimedAnimation(1);

/// <summary>
/// Repeats the wait of TimedAnimation, because its base class has to be TileDestroyAnimation.
/// </summary>
public class FadeOutAnimation(float seconds) : TileDestroyAnimation
{
    protected override IEnumerator Start()
    {
        yield return WaitFor.GameSeconds(seconds);
    }
}

public class ShuffleFadeOutAnimation() : FadeOutAnimation(0.3f);
