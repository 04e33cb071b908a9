using System.Collections;

namespace Quorin;

/// <summary>Base of waits that check in every update whether they are over.</summary>
public abstract class WaitForEnumerator : IEnumerator
{
    public object? Current => null;

    public bool Finished { get; protected set; }

    /// <summary>True while the chore has to go on waiting.</summary>
    public virtual bool MoveNext() => !Finished;

    public void Reset() { }
}
