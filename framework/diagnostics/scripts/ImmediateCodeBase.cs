namespace Quorin;

/// <summary>Scratch code that an editor runs once, when it has loaded the library.</summary>
public abstract class ImmediateCodeBase
{
    public virtual bool CancelChoresFromPreviousAssembly => false;

    public virtual void Run() { }
    public virtual void Cleanup() { }
}
