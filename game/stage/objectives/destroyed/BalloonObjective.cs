/*
 * Makes the goal for balloons, which the base class counts once destroyed.
 */
namespace Varnok;

public class BalloonObjective : DirectObjective<BalloonTile>
{
    [Makes(ObjectiveType.Balloon)]
    static BalloonObjective Make() => new();
}
