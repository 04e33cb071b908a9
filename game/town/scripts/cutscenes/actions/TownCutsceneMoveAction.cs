using System.Collections;

namespace Varnok;

/// <summary>Lets a character walk to a cell, or to a point of the grid.</summary>
public class TownCutsceneMoveAction() : TownCutsceneCharacterAction(ActionType.Move)
{
    public bool UseCellCenter = true;
    public PointF MoveTo;

    /// <summary>Whether the character is there at once, without walking.</summary>
    public bool NoAnim;

    public override IEnumerator DoAction(bool instantApply)
    {
        if (Actor == null) yield break;
        yield return WaitDelay(instantApply);
        if (Actor is { } walker) yield return Walk(walker, MoveTo, UseCellCenter, noAnim: instantApply || NoAnim);
    }

    internal override void Members(SavedMembers file)
    {
        file.Text("CharacterId", ref CharacterId);
        file.Place("MoveTo", ref UseCellCenter, ref MoveTo);
        file.Required("NoAnim", ref NoAnim);
        TimingMembers(file);
    }
}
