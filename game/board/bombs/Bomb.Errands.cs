using System.Collections;

namespace Varnok;

// The part of an explosion that runs routines beside its own, such as the beams of a cube. They pause and end with it.
public abstract partial class Bomb
{
    readonly List<Chore> errands = [];

    /// <summary>Starts a routine beside the explosion's own; its first step runs at once.</summary>
    protected void StartErrand(IEnumerator routine)
    {
        var errand = Chore.Create(routine);
        errands.Add(errand);
        errand.CustomExecute();
    }

    protected IEnumerator WaitForErrands()
    {
        while (errands.Exists(static errand => errand.IsExecuting)) yield return WaitFor.Update();
    }

    void UpdateErrands()
    {
        for (var i = 0; i < errands.Count; i++)
            if (errands[i].IsExecuting)
                errands[i].CustomUpdate();
    }

    void CancelErrands()
    {
        foreach (var errand in errands) errand.CancelIfNotOnStack();
        errands.Clear();
    }
}
