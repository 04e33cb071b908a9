using System.Collections;

namespace Engine;

/// <summary>A component that the loop calls. Only the callbacks that a class overrides cost anything.</summary>
public abstract class ScriptComponent : Component
{
    public bool Enabled { get; set; } = true;
    public bool IsActiveAndEnabled => throw new NotImplementedException();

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
    protected internal virtual void OnTrigger(CapsuleCollider other) { }

    public EngineRoutine StartRoutine(IEnumerator steps) => throw new NotImplementedException();
    public void StopRoutine(EngineRoutine? routine) => throw new NotImplementedException();
    public void StopAllRoutines() => throw new NotImplementedException();
}
