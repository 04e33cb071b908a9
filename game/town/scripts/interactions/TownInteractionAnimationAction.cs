using System.Collections;

namespace Varnok;

/// <summary>A gesture.</summary>
public class TownInteractionAnimationAction() : TownInteractionCharacterAction(ActionType.Animation)
{
    public CharacterAnimation.AnimType AnimType = CharacterAnimation.AnimType.Standing;

    /// <summary>0: again and again, while the interaction goes on.</summary>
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
