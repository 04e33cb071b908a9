/*
 * Makes the goal for bomb balloons; the base class counts them.
 */
namespace Varnok;

public class BombBalloonObjective : DirectObjective<BombBalloonTile>
{
    [Makes(ObjectiveType.BombBalloon)]
    static BombBalloonObjective Make() => new();
}
