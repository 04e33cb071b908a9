/*
 * Makes the goal for flower pots; finding, scoring and collecting them is left to the base class.
 */
namespace Varnok;

public class FlowerPotObjective : FlyingPieceObjective<FlowerPotTile>
{
    [Makes(ObjectiveType.FlowerPot)]
    static FlowerPotObjective Make() => new();
}
