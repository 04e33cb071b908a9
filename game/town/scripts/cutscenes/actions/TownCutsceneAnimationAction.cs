using System.Collections;

namespace Varnok;

/// <summary>Lets a character make a gesture. A click cuts it short, unless nobody waits for it.</summary>
public class TownCutsceneAnimationAction() : TownCutsceneCharacterAction(ActionType.Animation)
{
    public CharacterAnimation.AnimType AnimType = CharacterAnimation.AnimType.Standing;

    /// <summary>How often the gesture is made; 0 repeats it without end.</summary>
    public int Repeat = 1;

    public override IEnumerator DoAction(bool instantApply)
    {
        if (instantApply || Actor == null) yield break;
        yield return WaitDelay();
        if (Actor is { } actor) yield return actor.PlayAnimation(AnimType, skipWhenForegroundClicked: Timing != ActionTiming.Independent, Repeat);
    }

    internal override void Members(SavedMembers file)
    {
        file.Text("CharacterId", ref CharacterId);
        file.EnumName("AnimType", ref AnimType);
        file.Required("Repeat", ref Repeat);
        TimingMembers(file);
    }
}
