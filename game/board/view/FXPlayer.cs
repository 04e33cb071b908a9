using System.Collections;

namespace Varnok;

/// <summary>
/// Plays one effect and then returns to its pool. Positions are relative to the parent, angles in degrees, times in seconds of game
/// time. When the automatic tester runs, or when there is no such template, nothing is shown and the effect ends at once.
/// </summary>
public class FXPlayer : PoolableEntity<string, Vector3, string>
{
    readonly Chore ending;
    Action? actionOnCleanup;

    // How long the effect is still shown, and the action that is called at a time before its end.
    float length, actionTime;
    Action? action;

    public FXPlayer() => ending = new(End);

    /// <summary>The top node of the effect; null when there is nothing to show.</summary>
    public Transform? Fx { get; private set; }

    /// <summary>Takes an effect from the pool; it stays hidden until it is run.</summary>
    /// <param name="parent">The path of the parent node in the scene.</param>
    public static FXPlayer Spawn([Names(NameKind.Template)] string name, Vector3 pos, string parent) =>
        EntityPool<FXPlayer>.SpawnSetup(name, pos, parent)!;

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

    /// <summary>Shows an effect for some seconds of game time. Returns null when there is nothing to show.</summary>
    public static FXPlayer? PlayOneShot(string name, Vector3 pos, float time, string parent) => PlayOneShot(name, pos, time, 0, 1, parent);
    public static FXPlayer? PlayOneShot(string name, Vector3 pos, float time, float angle, string parent) => PlayOneShot(name, pos, time, angle, 1, parent);

    public static FXPlayer? PlayOneShot(string name, Vector3 pos, float time, float angle, float scale, string parent)
    {
        if (Scouter.IsActive()) return null;
        var player = Spawn(name, pos, angle, scale, parent);
        player.RunAndDespawn(time);
        // A player that is back in its pool already isn't returned, since it may soon play another effect.
        return player.IsInitialized ? player : null;
    }

    public void Run() => Fx?.Node.SetActive(true);

    /// <summary>Hides the effect; it can be run again.</summary>
    public void Stop()
    {
        ending.Cancel();
        Fx?.Node.SetActive(false);
    }

    public void RunAndDespawn(float time)
    {
        Run();
        Despawn(time);
    }

    /// <summary>Runs the effect and calls the action once, after its own time or at the end of the effect if that comes first.</summary>
    public void RunAndDespawnWithAction(float time, Action action, float actionTime)
    {
        Run();
        EndAfter(time, action, actionTime);
    }

    /// <summary>Ends the effect after this time and returns it to the pool.</summary>
    public void Despawn(float time) => EndAfter(time, null, 0);

    public void SetActionOnCleanup(Action? action) => actionOnCleanup = action;

    /// <summary>Draws the whole effect at this sorting order.</summary>
    public void SetSortingOrder(int order)
    {
        if (Fx) Fx.Node.GetOrAddComponent<SortingGroup>().SortingOrder = order;
    }

    /// <summary>Colours the parts that the effect's <see cref="EffectTint"/> lists; call it before the effect runs.</summary>
    public void SetColor(Color color)
    {
        if (Fx) Fx.GetComponent<EffectTint>()?.SetColor(color);
    }

    public void SetScale(float scale) => SetScale(new Vector3(scale));

    public void SetScale(Vector3 scale)
    {
        if (Fx) Fx.LocalScale = scale;
    }

    public void Rotate(float angle) => Rotate(angle, Vector3.UnitZ);

    /// <summary>Sets the rotation of the effect; earlier rotations don't add up.</summary>
    public void Rotate(float angle, Vector3 axis)
    {
        if (Fx) Fx.LocalRotation = Quaternion.CreateFromAxisAngle(axis, angle * EngineMath.DegToRad);
    }

    public void SetPosition(Vector3 pos)
    {
        if (Fx) Fx.LocalPosition = pos;
    }

    protected override bool OnSetup(string name, Vector3 pos, string parent)
    {
        actionOnCleanup = null;
        if (Scouter.IsActive()) return true;
        Fx = TemplatePool.Spawn(name, parent, null, pos)?.Transform;
        Fx?.Node.SetActive(false);
        return true;
    }

    protected override void OnCleanup()
    {
        ending.Cancel();
        action = null;
        if (Fx)
        {
            Fx.Node.SetActive(false);
            EngineObject.DestroyNow(Fx.Node.GetComponent<SortingGroup>());
            Fx.LocalScale = Vector3.One;
            TemplatePool.Despawn(Fx);
        }
        Fx = null;
        var atEnd = actionOnCleanup;
        actionOnCleanup = null;
        atEnd?.Invoke();
    }

    void EndAfter(float time, Action? action, float actionTime)
    {
        ending.Cancel();
        (length, this.action, this.actionTime) = (time, action, actionTime);
        ending.Execute();
    }

    IEnumerator End()
    {
        var left = Fx ? length : 0;
        if (action != null)
        {
            var before = Math.Min(left, actionTime);
            yield return WaitFor.GameSeconds(before);
            yield return Exitable.Action(action);
            left -= before;
        }
        yield return WaitFor.GameSeconds(left);
        yield return Exitable.Cleanup(this);
    }
}
