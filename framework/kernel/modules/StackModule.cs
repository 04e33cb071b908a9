/*
 * Lets modules lie on one another as a chain linked through Top and Bottom. PushModule registers a
 * module and links it above this one; PopModule unlinks the top one and unregisters it. The
 * explicit IModule methods choose in each update between the OnTop and Always hooks, which
 * subclasses override.
 */
namespace Quorin;

/// <summary>A module on which another can be stacked. Only the top one gets OnTop updates; removing one removes all above it.</summary>
public class StackModule : IModule, ILiving
{
    /// <summary>The module stacked on this one; null when this is the top.</summary>
    public StackModule? Top { get; private set; }
    public StackModule? Bottom { get; private set; }
    /// <summary>
    /// True when another module lies on this one, not when this one lies on another; for the
    /// latter, test Bottom.
    /// </summary>
    public bool IsStacked => Top != null;
    public int LifeNumber { get; internal set; }

    public virtual void UpdateOnTop() { }
    public virtual void UpdateAlways() { }
    public virtual void OnRegistered() { }
    public virtual void OnUnregistering() { }
    /// <summary>
    /// Runs on the lower module after a push, when Top is already set; OnUnstacking is its
    /// counterpart.
    /// </summary>
    public virtual void OnStacked() { }
    public virtual void OnUnstacking() { }
    public virtual void FixedUpdateOnTop() { }
    public virtual void FixedUpdateAlways() { }
    public virtual void LastUpdateOnTop() { }
    public virtual void LastUpdateAlways() { }

    public T? PushModule<T>(T module) where T : StackModule
    {
        if (Top != null)
        {
            EngineConsole.Error("StackModule.PushModule(): Already stacked.");
            return null;
        }
        // Registration comes before linking, so a refused module leaves Top and Bottom as they
        // were and OnStacked doesn't run.
        if (!GameSystem.RegisterModule(module, null, ModulePriority.Default)) return null;
        (Top, module.Bottom) = (module, this);
        OnStacked();
        return module;
    }

    public void PopModule()
    {
        if (Bottom == null) EngineConsole.Info("StackModule.PopModule(): Not stacked.");
        else if (Top != null) EngineConsole.Info("StackModule.PopModule(): Not module on top.");
        else
        {
            // Unlinking first leaves Bottom null, so a later Unstack during unregistering returns
            // at once and OnUnstacking runs only once.
            Unstack();
            GameSystem.UnregisterModule(this);
        }
    }

    void IModule.OnUnregistering()
    {
        // The upper module goes first, while this one is still linked to the module below.
        if (Top != null) GameSystem.UnregisterModule(Top);
        Unstack();
        OnUnregistering();
    }

    void IModule.Update()
    {
        if (!IsStacked) UpdateOnTop();
        UpdateAlways();
    }

    void IModule.FixedUpdate()
    {
        if (!IsStacked) FixedUpdateOnTop();
        FixedUpdateAlways();
    }

    void IModule.LastUpdate()
    {
        if (!IsStacked) LastUpdateOnTop();
        LastUpdateAlways();
    }

    void Unstack()
    {
        if (Bottom is not { } below) return;
        // The hook runs before the links are cut, so it can still read Top.
        Guard.Run(below.OnUnstacking);
        (below.Top, Bottom) = (null, null);
    }
}
