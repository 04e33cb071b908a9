using System.Collections;

namespace Varnok;

/// <summary>Lets a character make a gesture.</summary>
public class TownInteractionAnimationAction() : TownInteractionCharacterAction(ActionType.Animation)
{
    public CharacterAnimation.AnimType AnimType = CharacterAnimation.AnimType.Standing;

    /// <summary>How often the gesture is made; 0 repeats it while the interaction goes on.</summary>
    public int Repeat = 1;

    internal override void Members(SavedMembers file)
    {
        file.Text("CharacterId", ref CharacterId);
        file.EnumName("AnimType", ref AnimType);
        file.Required("Repeat", ref Repeat);
        TimingMembers(file);
    }

    private protected override IEnumerator Act(Character actor) => actor.PlayAnimation(AnimType, skipWhenForegroundClicked: false, Repeat);
}
