using System.Collections;

namespace Quorin;

/// <summary>A chore with its routine in the same class. It can run again.</summary>
public abstract class ChoreBase : Chore
{
    static readonly Action<Chore> end = static chore => ((ChoreBase)chore).End(chore);

    protected ChoreBase()
    {
        SetFactory(Start);
        OnFinished += end;
    }

    /// <summary>The routine. Must be an iterator: it is asked for before the derived class has filled its fields.</summary>
    protected abstract IEnumerator Start();

    /// <summary>Called whenever the chore ends, done or cancelled.</summary>
    protected virtual void End(Chore chore) { }
}
