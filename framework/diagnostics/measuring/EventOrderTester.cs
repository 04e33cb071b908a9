/*
 * Logs the node's name and the callback's name whenever the engine calls in, so that the console
 * shows the order. The callbacks go through Tell, which finds out the name, and Print, which adds
 * the node.
 */
using System.Runtime.CompilerServices;

namespace Quorin;

/// <summary>Logs every callback that it gets from the engine, to show their order.</summary>
public class EventOrderTester : ScriptComponent, IGizmoSource, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, IPointerClick, IDrag
{
    public void Print(string str) => EngineConsole.Info($"{Node.Name}.{str}");

    public void OnPointerEnter(PointerEvent e) => Tell();
    public void OnPointerExit(PointerEvent e) => Tell();
    public void OnPointerDown(PointerEvent e) => Tell();
    public void OnPointerUp(PointerEvent e) => Tell();
    public void OnPointerClick(PointerEvent e) => Tell();
    public void OnDrag(PointerEvent e) => Tell();
    public void OnDrawGizmos() => Tell();

    protected override void OnWake() => Tell();
    protected override void OnEnable() => Tell();
    protected override void OnStart() => Tell();
    protected override void OnFixedUpdate() => Tell();
    protected override void OnUpdate() => Tell();
    protected override void OnLateUpdate() => Tell();
    protected override void OnDisable() => Tell();
    protected override void OnDestroy() => Tell();
    /// <summary>
    /// The argument is not logged, so pausing and resuming give the same text, as do gaining and
    /// losing focus below.
    /// </summary>
    protected override void OnPause(bool paused) => Tell();
    protected override void OnFocus(bool focused) => Tell();
    protected override void OnQuit() => Tell();
    protected override void OnVisible() => Tell();
    protected override void OnInvisible() => Tell();
    protected override void OnBeforeCull() => Tell();
    protected override void OnBeforeRender() => Tell();
    protected override void OnAfterRender() => Tell();
    protected override void OnOverlay() => Tell();
    protected override void OnCollision(Collision collision) => Tell();

    protected override void OnCameraImage(RenderTexture source, RenderTexture? target)
    {
        Tell();
        // Hands the image on, so that listening to this callback does not leave the target without
        // it.
        Graphics.Copy(source, target);
    }

    /// <summary>
    /// The compiler fills in the name of the calling member, so OnWake on a node "Door" logs
    /// "Door.OnWake()". Call it directly from the callback and without an argument; a helper in
    /// between would log its own name.
    /// </summary>
    void Tell([CallerMemberName] string callback = "") => Print(callback + "()");
}
