using System.Collections;

namespace Quorin;

/// <summary>Base of chores that are classes of their own, with the routine as a method. They can run again.</summary>
public abstract class ChoreBase : Chore
{
    static readonly Action<Chore> end = static chore => ((ChoreBase)chore).End(chore);

    protected ChoreBase()
    {
        SetFactory(Start);
        OnFinished += end;
    }

    /// <summary>The routine. Must be an iterator: the base constructor calls it before the derived constructor has run.</summary>
    protected abstract IEnumerator Start();

    /// <summary>Called whenever the chore ends, done or cancelled.</summary>
    protected virtual void End(Chore chore) { }
}
