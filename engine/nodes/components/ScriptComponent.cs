using System.Collections;

namespace Engine;

/// <summary>The base of components that the loop calls. Only the callbacks that a class overrides cost time.</summary>
public abstract class ScriptComponent : Component
{
    bool enabled = true, woken, started, hasRoutines;

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            if (!woken || IsDestroyed || !Node.ActiveInHierarchy) return;
            if (value) Live();
            else Down();
        }
    }

    public bool IsActiveAndEnabled => enabled && !IsDestroyed && Node is { ActiveInHierarchy: true };

    /// <summary>A number that is higher for components enabled later, so that lists can keep their order; 0 while disabled.</summary>
    internal int EnableStamp { get; private set; }

    /// <summary>True between OnEnable and OnDisable, the only time in which most other callbacks come.</summary>
    internal bool IsLive => EnableStamp != 0;
    internal int LastEnableStamp { get; private set; }
    internal bool IsWoken => woken;
    internal bool IsStarted => started;

    protected internal virtual void OnWake() { }
    protected internal virtual void OnEnable() { }
    protected internal virtual void OnStart() { }
    protected internal virtual void OnFixedUpdate() { }
    protected internal virtual void OnUpdate() { }
    protected internal virtual void OnLateUpdate() { }
    protected internal virtual void OnDisable() { }
    protected internal virtual void OnDestroy() { }
    protected internal virtual void OnPause(bool paused) { }
    protected internal virtual void OnFocus(bool focused) { }
    protected internal virtual void OnQuit() { }
    protected internal virtual void OnBeforeParentChange() { }
    protected internal virtual void OnParentChanged() { }
    protected internal virtual void OnChildrenChanged() { }
    protected internal virtual void OnVisible() { }
    protected internal virtual void OnInvisible() { }
    protected internal virtual void OnBeforeCull() { }
    protected internal virtual void OnBeforeRender() { }
    protected internal virtual void OnAfterRender() { }

    /// <summary>Changes the picture of this node's camera: must draw source to target, as <c>Graphics.Copy</c> does.</summary>
    protected internal virtual void OnCameraImage(RenderTexture source, RenderTexture? target) { }

    /// <summary>Called after all cameras, to draw text over everything with <see cref="Overlay"/>.</summary>
    protected internal virtual void OnOverlay() { }

    /// <summary>Never called, as nothing collides in this engine; here for classes that override it.</summary>
    protected internal virtual void OnCollision(Collision collision) { }
    protected internal virtual void OnTrigger(Collision passing) { }

    /// <summary>Starts a routine and runs it to its first yield. It ends with this component or when the node is switched off.</summary>
    public EngineRoutine StartRoutine(IEnumerator steps)
    {
        hasRoutines = true;
        return Routines.Start(this, steps);
    }

    public void StopAllRoutines()
    {
        if (!hasRoutines) return;
        hasRoutines = false;
        Routines.StopAllOf(this);
    }

    /// <summary>Called on the engine's own components before OnEnable, whatever derived classes override.</summary>
    internal virtual void SwitchedOn() { }

    /// <summary>Called on the engine's own components before OnDisable.</summary>
    internal virtual void SwitchedOff() { }

    internal void WakeUp()
    {
        if (IsDestroyed || !Node.ActiveInHierarchy) return;
        if (!woken)
        {
            woken = true;
            Guard.Call(this, static c => c.OnWake());
            if (IsDestroyed || !Node.ActiveInHierarchy) return;
        }
        if (enabled) Live();
    }

    /// <summary>Stops routines and disables the component, because its node was switched off or it is being destroyed.</summary>
    internal void Rest()
    {
        StopAllRoutines();
        // A routine that was stopped may have switched the node on again in its "finally".
        if (IsDoomed || !Node.ActiveInHierarchy) Down();
    }

    internal void BeDestroyed()
    {
        if (!woken) return;
        woken = false;
        Guard.Call(this, static c => c.OnDestroy());
    }

    internal void Start()
    {
        started = true;
        OnStart();
    }

    void Live()
    {
        if (EnableStamp != 0) return;
        EnableStamp = LastEnableStamp = FramePasses.NextStamp();
        FramePasses.Add(this);
        if (Kind.IsDrawn) DrawTree.Add(this);
        Guard.Call(this, static c => c.SwitchedOn());
        Guard.Call(this, static c => c.OnEnable());
    }

    void Down()
    {
        if (EnableStamp == 0) return;
        EnableStamp = 0;
        FramePasses.Leave(this);
        if (Kind.IsDrawn) DrawTree.Remove(this);
        Guard.Call(this, static c => c.SwitchedOff());
        Guard.Call(this, static c => c.OnDisable());
    }
}
