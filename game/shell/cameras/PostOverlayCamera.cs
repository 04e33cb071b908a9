namespace Varnok;

/// <summary>Draws some layers on top of another camera's finished picture, with the same view.</summary>
public class PostOverlayCamera : ScriptComponent
{
    public Camera? OriginalCamera;
    public int CullingMask;

    Camera? postCamera;

    protected override void OnStart() => postCamera = GetComponent<Camera>();

    protected override void OnBeforeRender()
    {
        if (!postCamera || !OriginalCamera) return;
        // The depth is kept, because with the other camera's depth this one might draw first.
        var depth = postCamera.Depth;
        postCamera.CopyFrom(OriginalCamera);
        postCamera.Depth = depth;
        postCamera.Clear = CameraClear.Nothing;
        postCamera.CullingMask = CullingMask;
    }
}
