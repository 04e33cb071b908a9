namespace Varnok;

/// <summary>
/// Plays one effect and returns to its pool. Positions are local to the parent, angles degrees, times seconds of game time.
/// Without an effect to show (nobody looks, or there is no such template) all calls do nothing.
/// </summary>
public class FXPlayer : PoolableEntity<string, Vector3, string>
{
    /// <summary>The effect's top node.</summary>
    public Transform? Fx { get; private set; }

    public static FXPlayer Spawn(string name, Vector3 pos, string parent) => EntityPool<FXPlayer>.SpawnSetup(name, pos, parent)!;

    public static FXPlayer Spawn(string name, Vector3 pos, float angle, string parent)
    {
        var player = Spawn(name, pos, parent);
        player.Rotate(angle);
        return player;
    }

    public static FXPlayer Spawn(string name, Vector3 pos, float angle, float scale, string parent)
    {
        var player = Spawn(name, pos, angle, parent);
        player.SetScale(scale);
        return player;
    }

    public static FXPlayer? PlayOneShot(string name, Vector3 pos, float time, string parent) => null;
    public static FXPlayer? PlayOneShot(string name, Vector3 pos, float time, float angle, string parent) => null;
    public static FXPlayer? PlayOneShot(string name, Vector3 pos, float time, float angle, float scale, string parent) => null;

    public void Run() { }
    public void Stop() { }
    public void RunAndDespawn(float time) => Despawn(time);
    public void RunAndDespawnWithAction(float time, Action action, float actionTime) => Despawn(time);
    public void Despawn(float time) => Cleanup();
    public void SetActionOnCleanup(Action? action) { }
    public void SetSortingOrder(int order) { }
    public void SetScale(float scale) { }
    public void SetScale(Vector3 scale) { }
    public void Rotate(float angle) { }
    public void SetPosition(Vector3 pos) { }

    protected override bool OnSetup(string name, Vector3 pos, string parent) => true;
    protected override void OnCleanup() { }
}
