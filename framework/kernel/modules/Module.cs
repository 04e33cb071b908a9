namespace Quorin;

/// <summary>Base of most modules. A module is called in each frame only if it overrides one of the update methods.</summary>
public class Module : IModule, ILiving
{
    public int LifeNumber { get; internal set; }

    public virtual void OnRegistered() { }

    /// <summary>Called before the module is unregistered. Its handlers and injected members still work; storages save here.</summary>
    public virtual void OnUnregistering() { }

    public virtual void Update() { }
    public virtual void FixedUpdate() { }

    /// <summary>Called after the updates of all modules, in reverse order.</summary>
    public virtual void LastUpdate() { }
}
