namespace Quorin;

/// <summary>Spins its node.</summary>
public class Rotator : ScriptComponent
{
    /// <summary>Degrees a second about each axis.</summary>
    public Vector3 Speed;

    protected override void OnUpdate() => Transform.LocalEuler += Speed * Time.Delta;
}
