namespace Varnok;

/// <summary>On a second camera's node: draws some layers over another camera's finished picture, with exactly that camera's view.</summary>
public class PostOverlayCamera : ScriptComponent
{
    public Camera? OriginalCamera;
    public int CullingMask;

    Camera? postCamera;

    protected override void OnStart() => postCamera = GetComponent<Camera>();

    protected override void OnBeforeRender()
    {
        if (!postCamera || !OriginalCamera) return;
        // With the other's depth this camera might draw first.
        var depth = postCamera.Depth;
        postCamera.CopyFrom(OriginalCamera);
        postCamera.Depth = depth;
        postCamera.Clear = CameraClear.Nothing;
        postCamera.CullingMask = CullingMask;
    }
}
