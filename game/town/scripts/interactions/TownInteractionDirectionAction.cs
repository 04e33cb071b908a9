/*
 * Sets which way a character looks, either to a fixed direction or towards another character, and
 * then waits briefly. The base class finds the actor and waits out the delay before it calls Act.
 */
using System.Collections;

namespace Varnok;

/// <summary>Turns a character once, or keeps it facing another one.</summary>
public class TownInteractionDirectionAction() : TownInteractionCharacterAction(ActionType.Direction)
{
    public const float DIRECTION_CHANGE_WAIT_DURATION = 0.1f;

    public DirectionActionMode Mode;
    public Character.MoveDirection Direction;
    public string TargetCharacter = "";

    public enum DirectionActionMode { SetOnce, TraceCharacter }

    internal override void Members(SavedMembers file)
    {
        file.Text("CharacterId", ref CharacterId);
        file.EnumName("Mode", ref Mode);
        file.EnumName("Direction", ref Direction);
        file.Text("TargetCharacter", ref TargetCharacter);
        TimingMembers(file);
    }

    private protected override IEnumerator Act(Character actor)
    {
        // A target that isn't on the map leaves the direction as it is, but the wait below still
        // takes its 0.1 seconds.
        if (Mode == DirectionActionMode.SetOnce) actor.SetDirection(Direction);
        else if (FindCharacter(TargetCharacter) is { } target) actor.SetDirection(target);
        yield return WaitFor.Seconds(DIRECTION_CHANGE_WAIT_DURATION);
    }
}
