/*
 * Puts a character on the map, or reuses the one already there, and then gives it a direction and
 * the cutscene state. `DoAction` waits out the delay first, unless it is applied instantly, and
 * only then looks for the character; `Create` runs when there is none. `Members` reads or writes
 * the settings for the script's file.
 */
using System.Collections;

namespace Varnok;

/// <summary>Brings a character into the cutscene. One who is already there only turns.</summary>
public class TownCutsceneSpawnAction() : TownCutsceneCharacterAction(ActionType.Spawn)
{
    public bool UseCellCenter = true;
    public PointF Position;
    public Character.MoveDirection Direction;

    /// <summary>Whether the character is only a guest, who doesn't stay in the region afterwards.</summary>
    public bool PreventUnlock;

    public override IEnumerator DoAction(bool instantApply)
    {
        if (People is not { } people) yield break;
        yield return WaitDelay(instantApply);
        // `Position`, `UseCellCenter` and `PreventUnlock` count only in `Create`, so they have no
        // effect on a character who is already there.
        if ((Actor ?? Create(people)) is not { } character)
        {
            EngineConsole.Error("TownCutsceneSpawnAction.DoAction, 캐릭터 스폰에 실패했습니다.");
            yield break;
        }
        character.SetDirection(Direction);
        character.ChangeState(Character.State.PlayCutscene);
    }

    internal override void Members(SavedMembers file)
    {
        file.Text("CharacterId", ref CharacterId);
        file.Place("Position", ref UseCellCenter, ref Position);
        file.EnumName("Direction", ref Direction);
        TimingMembers(file);
        file.Value("PreventUnlock", ref PreventUnlock);
    }

    Character? Create(CharacterViewModule people)
    {
        if (!GameDB.CharacterTable.Contains(CharacterId)) return null;
        if (!PreventUnlock) people.UnlockCharacter(CharacterId);
        return people.CreateCharacter(CharacterId, UseCellCenter ? GridMap.CenterOf(new(Position)) : Position);
    }
}
