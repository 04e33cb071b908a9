/*
 * Makes the goal for ice, counted by the base class when destroyed.
 */
namespace Varnok;

public class IceObjective : DirectObjective<IceTile>
{
    [Makes(ObjectiveType.Ice)]
    static IceObjective Make() => new();
}
