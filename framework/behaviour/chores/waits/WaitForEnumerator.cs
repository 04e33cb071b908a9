using System.Collections;

namespace Quorin;

/// <summary>A wait that is asked once in every update whether it is over.</summary>
public abstract class WaitForEnumerator : IEnumerator
{
    public object? Current => null;

    public bool Finished { get; protected set; }

    /// <summary>True while it keeps waiting.</summary>
    public virtual bool MoveNext() => !Finished;

    public void Reset() { }
}
