namespace Varnok;

/// <summary>Moves the world's camera up and down by the arrow keys, a unit a second.</summary>
public class AlphaDevComponent : ScriptComponent
{
    protected override void OnUpdate()
    {
        if (Camera.Main is not { } camera) return;
        if (Input.GetKey(KeyCode.Up)) camera.Transform.LocalPosition += Vector3.UnitY * Time.Delta;
        if (Input.GetKey(KeyCode.Down)) camera.Transform.LocalPosition -= Vector3.UnitY * Time.Delta;
    }
}
