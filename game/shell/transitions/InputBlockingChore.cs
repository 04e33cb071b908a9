using System.Collections;

namespace Varnok;

/// <summary>Runs a routine while the interface takes no input, and allows input again however the routine ends.</summary>
public sealed class InputBlockingChore(IEnumerator routine) : ChoreBase
{
    protected override IEnumerator Start()
    {
        InputBlockModule.Block(message: null, InputBlockModule.Style.None, applyInstantly: false);
        yield return routine;
    }

    protected override void End(Chore chore) => InputBlockModule.Allow(applyInstantly: false);
}
