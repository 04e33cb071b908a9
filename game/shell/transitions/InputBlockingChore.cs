using System.Collections;

namespace Varnok;

/// <summary>Runs a routine while input is blocked, and allows input again however the routine ends.</summary>
/// <param name="isSeen">True to show the player that the game is waiting.</param>
public sealed class InputBlockingChore(IEnumerator routine, bool isSeen = false) : ChoreBase
{
    readonly InputHold hold = new();

    /// <summary>Waits for the reply to a request. The player sees that.</summary>
    public static InputBlockingChore Ask<T>(T request) where T : RequestBase
    {
        return new(Wait(), isSeen: true);

        IEnumerator Wait()
        {
            yield return WaitFor.Reply(request);
        }
    }

    protected override IEnumerator Start()
    {
        hold.Take(isSeen);
        yield return routine;
    }

    protected override void End(Chore chore) => hold.Release();
}
