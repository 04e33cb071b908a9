namespace Quorin;

/// <summary>Code that an editor runs once, as soon as it has loaded the library with it.</summary>
public abstract class ImmediateCodeBase
{
    public virtual bool CancelChoresFromPreviousAssembly => false;

    public virtual void Run() { }
    public virtual void Cleanup() { }
}
