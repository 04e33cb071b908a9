namespace Quorin;

/// <summary>A plain object with an explicit life: set up, alive, cleaned up, perhaps set up again.</summary>
public abstract class EntityBase : ILiving
{
    public int LifeNumber { get; private set; }

    public virtual void Update() { }

    public virtual void Cleanup()
    {
        OnCleanup();
        LifeNumber++;
        EntitySystem.Unregister(this);
        GameSystem.Uninject(this);
    }

    protected abstract void OnCleanup();
}
