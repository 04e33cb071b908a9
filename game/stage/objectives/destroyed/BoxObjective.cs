/*
 * Makes the goal for boxes; a hit that only lowers the level doesn't count.
 */
namespace Varnok;

public class BoxObjective : DirectObjective<BoxTile>
{
    [Makes(ObjectiveType.Box)]
    static BoxObjective Make() => new();
}
