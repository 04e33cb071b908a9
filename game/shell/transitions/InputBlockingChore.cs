using System.Collections;

namespace Varnok;

/// <summary>Runs a routine while the interface takes no input, and allows input again however the routine ends.</summary>
public sealed class InputBlockingChore(IEnumerator routine) : ChoreBase
{
    readonly InputHold hold = new();

    protected override IEnumerator Start()
    {
        hold.Take();
        yield return routine;
    }

    protected override void End(Chore chore) => hold.Release();
}
