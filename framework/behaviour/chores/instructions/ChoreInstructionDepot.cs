namespace Quorin;

/// <summary>
/// The instructions that need no object of their own: those without values are the same for all, of each other kind a thread
/// has one that every use fills anew.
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

    /// <summary>Where routines leave their results.</summary>
    public static ValueDepot ChoreReturnDepot => Current.choreReturnDepot;

    static ChoreInstructionDepot Current => Cord.Current.GetChoreInstuctionDepot();

    public ExitableDispatch GetExitableDispatch() => exitableDispatch;
}
