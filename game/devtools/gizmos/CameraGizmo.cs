namespace Varnok;

/// <summary>Draws an outline around its node that is as large as the view of the world's camera.</summary>
public class CameraGizmo : ScriptComponent, IGizmoSource
{
    public Color CubeColor = new(0, 0, 1);

    public void OnDrawGizmos()
    {
        if (Camera.Main is not { } camera) return;
        var height = 2 * camera.OrthographicSize;
        Gizmos.Color = CubeColor;
        Gizmos.DrawWireCube(Transform.Position, new(height * camera.Aspect, height, 0));
    }
}
