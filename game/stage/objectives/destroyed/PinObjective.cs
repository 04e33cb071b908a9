/*
 * Makes the goal for pins, counted by the base class when destroyed.
 */
namespace Varnok;

public class PinObjective : DirectObjective<PinTile>
{
    [Makes(ObjectiveType.Pin)]
    static PinObjective Make() => new();
}
