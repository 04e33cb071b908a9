namespace Quorin;

/// <summary>
/// Holds the instructions that routines yield, so that yielding allocates nothing. Those without values are shared by everybody; of the
/// others each thread has one, which every use overwrites.
/// </summary>
public sealed class ChoreInstructionDepot
{
    public static readonly ChoreInstruction WaitForUpdate = new(ChoreInstructionType.WaitForUpdate);
    public static readonly ChoreInstruction WaitForFixedUpdate = new(ChoreInstructionType.WaitForFixedUpdate);
    public static readonly ChoreInstruction WaitForOnDisplaying = new(ChoreInstructionType.WaitForOnDisplaying);
    public static readonly ChoreInstruction Exit = new(ChoreInstructionType.Exit);
    public static readonly ChoreInstruction ExitAllChain = new(ChoreInstructionType.ExitAllChain);

    readonly WaitForSecondsInstruction waitForSecond = new();
    readonly ExitAndContinueInstrution exitAndContinue = new();
    readonly ExitableAction exitableAction = new();
    readonly ExitableDispatch exitableDispatch = new();
    readonly ExitableCleanupEntity exitableCleanupEntity = new();
    readonly ExitableSwitchTo exitableSwitchTo = new();
    readonly ValueDepot choreReturnDepot = new();

    public static WaitForSecondsInstruction WaitForSeconds => Current.waitForSecond;
    public static ExitAndContinueInstrution ExitAndContinue => Current.exitAndContinue;
    public static ExitableAction ExitableAction => Current.exitableAction;
    public static ExitableDispatch ExitableDispatch => Current.exitableDispatch;
    public static ExitableCleanupEntity ExitableCleanupEntity => Current.exitableCleanupEntity;
    public static ExitableSwitchTo ExitableSwitchTo => Current.exitableSwitchTo;

    /// <summary>The last result of a routine called on this thread, by type.</summary>
    public static ValueDepot ChoreReturnDepot => Current.choreReturnDepot;

    static ChoreInstructionDepot Current => Cord.Current.GetChoreInstuctionDepot();

    public ExitableDispatch GetExitableDispatch() => exitableDispatch;
}
