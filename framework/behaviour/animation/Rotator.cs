namespace Quorin;

/// <summary>Keeps rotating its node.</summary>
public class Rotator : ScriptComponent
{
    /// <summary>Degrees per second around each axis.</summary>
    public Vector3 Speed;

    protected override void OnUpdate() => Transform.LocalEuler += Speed * Time.Delta;
}
