using System.Collections;

namespace Varnok;

/// <summary>Walks somebody to a cell, or to a point of the grid. A partner who stands there makes room, and whoever heads there stops.</summary>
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

    /// <summary>A partner who has no way out stays.</summary>
    static void MakeRoom(Character blocker)
    {
        if (!CharacterViewModule.MAIN_CHARACTER_LIST.Contains(blocker.CharacterId)) return;
        if (Grid!.GetRandomMovablePosition(walker: blocker) is var free && free != PointI.MinusOne) Chore.Execute(blocker.PlayMove(free));
    }
}
