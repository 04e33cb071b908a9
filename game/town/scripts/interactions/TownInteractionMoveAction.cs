using System.Collections;

namespace Varnok;

/// <summary>Lets a character walk to a cell or point of the grid. Partners there make room, and others on the way there stop.</summary>
public class TownInteractionMoveAction() : TownInteractionCharacterAction(ActionType.Move)
{
    public bool UseCellCenter = true;
    public PointF MoveTo;

    internal override void Members(SavedMembers file)
    {
        file.Text("CharacterId", ref CharacterId);
        file.Place("MoveTo", ref UseCellCenter, ref MoveTo);
        TimingMembers(file);
    }

    private protected override IEnumerator Act(Character actor)
    {
        var cell = new PointI(MoveTo);
        if (People!.FindCharacterByCellPosition(cell) is { } blocker && blocker != actor) MakeRoom(blocker);
        if (People.FindCharacterByCellMoveDestination(cell) is { } rival && rival != actor) rival.ChangeState(Character.State.Idle, recurrentable: true);
        return Walk(actor, MoveTo, UseCellCenter, noAnim: false);
    }

    /// <summary>Lets a partner who is in the way step aside, if there is a free cell.</summary>
    static void MakeRoom(Character blocker)
    {
        if (!CharacterViewModule.MAIN_CHARACTER_LIST.Contains(blocker.CharacterId)) return;
        if (Grid!.GetRandomMovablePosition(walker: blocker) is var free && free != PointI.MinusOne) Chore.Execute(blocker.PlayMove(free));
    }
}
