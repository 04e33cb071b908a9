using System.Collections;

namespace Quorin;

public enum ChoreInstructionType
{
    WaitForUpdate,
    WaitForFixedUpdate,
    WaitForOnDisplaying,
    WaitForSeconds,

    /// <summary>Ends the routine.</summary>
    Exit,

    /// <summary>Ends the whole chore.</summary>
    ExitAllChain,

    /// <summary>Replaces the routine by another.</summary>
    ExitAndContinue,

    /// <summary>Runs an action that may cancel the chore.</summary>
    Exitable,

    /// <summary>Leaves an action for the end of the routine.</summary>
    AtEnd,
}

/// <summary>Yielded by a routine to tell its chore how to go on.</summary>
public class ChoreInstruction(ChoreInstructionType type)
{
    public ChoreInstructionType Type => type;
}

public sealed class WaitForSecondsInstruction() : ChoreInstruction(ChoreInstructionType.WaitForSeconds)
{
    public float Time { get; set; }
}

public sealed class ExitAndContinueInstrution() : ChoreInstruction(ChoreInstructionType.ExitAndContinue)
{
    public IEnumerator Enumerator { get; set; } = null!;
}

public sealed class AtEndInstruction(Action action, bool evenIfCancelled) : ChoreInstruction(ChoreInstructionType.AtEnd)
{
    public Action Action => action;
    public bool EvenIfCancelled => evenIfCancelled;

    /// <summary>The place of its routine in the chore's stack, from 1.</summary>
    public int RoutineNumber { get; set; }
}
