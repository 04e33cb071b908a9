using System.Collections;

namespace Varnok;

/// <summary>Turns a character once, or keeps it facing another one.</summary>
public class TownCutsceneDirectionAction() : TownCutsceneCharacterAction(ActionType.Direction)
{
    public const float DIRECTION_CHANGE_WAIT_DURATION = 0.1f;

    public DirectionActionMode Mode;
    public Character.MoveDirection Direction;
    public string TargetCharacter = "";

    public enum DirectionActionMode { SetOnce, TraceCharacter }

    public override IEnumerator DoAction(bool instantApply)
    {
        if (Actor == null) yield break;
        yield return WaitDelay(instantApply);
        if (Mode == DirectionActionMode.SetOnce) Actor?.SetDirection(Direction);
        else if (FindCharacter(TargetCharacter) is { } target) Actor?.SetDirection(target);
        if (!instantApply) yield return WaitFor.Seconds(DIRECTION_CHANGE_WAIT_DURATION);
    }

    internal override void Members(SavedMembers file)
    {
        file.Text("CharacterId", ref CharacterId);
        file.EnumName("Mode", ref Mode);
        file.EnumName("Direction", ref Direction);
        file.Text("TargetCharacter", ref TargetCharacter);
        TimingMembers(file);
    }
}
