namespace Quorin;

/// <summary>Owns a fixed set of entities that live and end together.</summary>
public abstract class Domain
{
    public bool IsInitialized { get; protected set; }
    public EntityBase? Pulser { get; protected set; }

    public void Cleanup()
    {
        if (!IsInitialized) return;
        OnCleanup();
        IsInitialized = false;
    }

    protected abstract void OnCleanup();
}
