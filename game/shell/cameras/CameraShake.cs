namespace Varnok;

/// <summary>
/// Shakes the view of a camera without moving its node. When several shakes overlap, the strongest counts on each axis. They continue
/// while the game is paused.
/// </summary>
public class CameraShake : ScriptComponent
{
    readonly List<ShakeRequest> shakeRequests = [];
    [Setting("targetCamera")] Camera? targetCamera;
    bool shakeEnabled;

    public sealed record ShakeRequest(float StartTime, float Duration, Vector3 Frequency, Vector3 Power)
    {
        /// <summary>Returns the strength at a time, which falls quickly at first and slowly at the end.</summary>
        public Vector3 PowerAt(float time) =>
            Duration > 0 ? Power * (1 - Easing.CubicOut(Math.Clamp((time - StartTime) / Duration, 0, 1))) : Vector3.Zero;
    }

    /// <param name="frequncy">The number of swings per second on each axis of the camera.</param>
    /// <param name="power">The distance of the widest swing on each axis, in world units.</param>
    public void Shake(Vector3 frequncy, Vector3 power, float duration)
    {
        shakeRequests.Add(new ShakeRequest(Time.UnscaledNow, duration, frequncy, power));
        shakeEnabled = true;
    }

    public void SetTargetCamera(Camera camera)
    {
        Cancel();
        targetCamera = camera;
        Enabled = true;
    }

    public void Cancel()
    {
        shakeRequests.Clear();
        Stop();
    }

    /// <summary>Stops shaking. Unfinished shakes continue when the next one starts.</summary>
    public void Stop()
    {
        if (targetCamera) targetCamera.ResetViewMatrix();
        shakeEnabled = false;
    }

    protected override void OnEnable()
    {
        if (!targetCamera) Enabled = false;
    }

    protected override void OnDisable() => Cancel();

    protected override void OnBeforeCull()
    {
        if (!shakeEnabled) return;
        var now = Time.UnscaledNow;
        for (var i = shakeRequests.Count - 1; i >= 0; i--)
            if (shakeRequests[i].StartTime + shakeRequests[i].Duration < now)
                shakeRequests.RemoveAt(i);
        if (shakeRequests.Count == 0 || !targetCamera)
        {
            Stop();
            return;
        }
        targetCamera.ResetViewMatrix();
        targetCamera.ViewMatrix *= Matrix4x4.CreateTranslation(-Offset(axis: 0, now), -Offset(axis: 1, now), -Offset(axis: 2, now));
    }

    float Offset(int axis, float now)
    {
        float power = 0, frequency = 0;
        foreach (var request in shakeRequests)
        {
            var current = request.PowerAt(now)[axis];
            if (current <= power) continue;
            power = current;
            frequency = request.Frequency[axis];
        }
        return MathF.Sin(MathF.Tau * now * frequency) * power;
    }
}
