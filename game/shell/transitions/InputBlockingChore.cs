using System.Collections;

namespace Varnok;

/// <summary>Runs a routine while the interface takes no input, and allows input again however the routine ends.</summary>
/// <param name="isSeen">As for <see cref="InputHold.Take"/>.</param>
public sealed class InputBlockingChore(IEnumerator routine, bool isSeen = false) : ChoreBase
{
    readonly InputHold hold = new();

    protected override IEnumerator Start()
    {
        hold.Take(isSeen);
        yield return routine;
    }

    protected override void End(Chore chore) => hold.Release();
}
