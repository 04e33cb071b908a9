using System.Collections;

namespace Engine;

/// <summary>A component that the loop calls. Only the callbacks that a class overrides cost anything.</summary>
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

    /// <summary>Rises with each enabling of any component, so lists can keep that order; 0 while switched off.</summary>
    internal int EnableStamp { get; private set; }

    /// <summary>Between OnEnable and OnDisable. Other callbacks of a component come only then.</summary>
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

    /// <summary>On a camera's node: must bring the source to the target, usually by <see cref="Graphics.Copy"/>.</summary>
    protected internal virtual void OnCameraImage(RenderTexture source, RenderTexture? target) { }

    /// <summary>May draw text over everything with <see cref="Overlay"/>.</summary>
    protected internal virtual void OnOverlay() { }

    /// <summary>Collisions never happen in this engine; the callbacks exist for those who listen.</summary>
    protected internal virtual void OnCollision(Collision collision) { }
    protected internal virtual void OnTrigger(Collision passing) { }

    /// <summary>Runs the steps up to their first yield at once. Ends with this component or when its node is switched off.</summary>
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

    /// <summary>For the engine's own components: called before OnEnable, whatever a class derived from them overrides.</summary>
    internal virtual void SwitchedOn() { }

    /// <summary>For the engine's own components: called before OnDisable.</summary>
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

    /// <summary>The node was switched off, or this component goes.</summary>
    internal void Rest()
    {
        StopAllRoutines();
        // The last words of a routine may have switched the node on again.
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
