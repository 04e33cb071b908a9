namespace Quorin;

/// <summary>
/// Tells what follows the end of the routine that yields it, even if the routine fails, or another one that it has called. The routine
/// goes on at once:
/// <code>
/// SetButtonsVisible(false);
/// yield return AtEnd.GiveBack(() => SetButtonsVisible(true));
/// </code>
/// </summary>
public static class AtEnd
{
    /// <summary>Gives back what was just taken, on every way out: also when the chore is cancelled.</summary>
    public static ChoreInstruction GiveBack(Action action) => new AtEndInstruction(action, evenIfCancelled: true);

    /// <summary>Goes on with what others wait for, unless the chore is cancelled: whoever does that knows what comes next.</summary>
    public static ChoreInstruction GoOn(Action action) => new AtEndInstruction(action, evenIfCancelled: false);

    /// <summary>Replies without success if the request has no answer by then. Its sender would wait for ever.</summary>
    public static ChoreInstruction Answer(RequestBase request) => GiveBack(request.ReplyUnlessReplied);
}
