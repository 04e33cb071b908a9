namespace Quorin;

/// <summary>The common base of modules. Only those that override a per-frame operation are called each frame.</summary>
public class Module : IModule, ILiving
{
    public int LifeNumber { get; internal set; }

    public virtual void OnRegistered() { }

    /// <summary>Handlers and injected members still work here; storages save.</summary>
    public virtual void OnUnregistering() { }

    public virtual void Update() { }
    public virtual void FixedUpdate() { }

    /// <summary>After everybody's updates, in reverse order.</summary>
    public virtual void LastUpdate() { }
}
