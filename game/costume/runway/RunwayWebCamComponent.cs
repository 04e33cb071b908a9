/*
 * Plays one of up to two camera textures on a raw image inside the runway's stage. The textures
 * are made once, on initializing, and activeWebCamType selects the one that Play, Stop and the
 * layout in OnLateUpdate work on. With no camera the type stays None, and these calls do nothing.
 */
namespace Varnok;

/// <summary>Shows a camera's picture behind the runway, as high as the window and upright; the front camera is like a mirror.</summary>
public class RunwayWebCamComponent : EngineComponent
{
    [SceneObject("./VideoImage")] readonly RawImage rawImage = null!;
    [SceneObject("UIRoot/RunwayCanvas")] readonly RectTransform runwayCanvasTr = null!;
    [SceneObject("UIRoot/RunwayCanvas/Runway/Stage")] readonly RectTransform stageTr = null!;

    CameraTexture? mainWebCamTexture, frontWebCamTexture;
    WebCamType activeWebCamType;

    public enum WebCamType { None, Main, Front }

    public static bool MainCameraAvailable => MainCameraName != null;
    public static bool FrontCameraAvailable => FrontCameraName != null;

    public CameraTexture? ActiveWebCamTexture => activeWebCamType switch
    {
        WebCamType.Main => mainWebCamTexture,
        WebCamType.Front => frontWebCamTexture,
        _ => null
    };

    /// <summary>The name of the first camera, whichever way it faces; the front camera is another one.</summary>
    static string? MainCameraName => Device.Cameras.Select(camera => camera.Name).FirstOrDefault();
    /// <summary>
    /// Skips the first camera because that one is already the main one. On a device whose only
    /// camera faces the front, this is null, and the picture is shown as the main camera's, without
    /// mirroring.
    /// </summary>
    static string? FrontCameraName => Device.Cameras.Skip(1).Where(camera => camera.IsFrontFacing).Select(camera => camera.Name).FirstOrDefault();

    public void Play()
    {
        if (PhotoPermission.IsGranted(PhotoAccess.Camera)) ActiveWebCamTexture?.Play();
    }

    public void Stop() => ActiveWebCamTexture?.Stop();

    public void SwitchCamera()
    {
        // Without a front camera there is nothing to switch to, so the main one goes on playing.
        if (frontWebCamTexture) SetActiveWebCamTexture(activeWebCamType == WebCamType.Main ? WebCamType.Front : WebCamType.Main);
    }

    public void SetActiveWebCamTexture(WebCamType type)
    {
        // Stop acts on the active texture, so it must run before the type changes, or the old
        // camera would keep running.
        Stop();
        activeWebCamType = type;
        rawImage.Texture = ActiveWebCamTexture;
        Play();
    }

    protected override void OnInitialized()
    {
        if (MainCameraName is not { } main)
        {
            LogSystem.Info("사용 가능한 카메라 장치가 없습니다.");
            return;
        }
        mainWebCamTexture = new(main, Screen.Width, Screen.Height);
        if (FrontCameraName is { } front) frontWebCamTexture = new(front, Screen.Width, Screen.Height);
        SetActiveWebCamTexture(WebCamType.Main);
        // Selecting a texture also plays it when permission is granted; this leaves the main
        // camera selected but idle until Play is called.
        Stop();
    }

    protected override void OnCleanup() => Stop();

    protected override void OnLateUpdate()
    {
        if (ActiveWebCamTexture is not { IsPlaying: true } texture) return;
        // The stage's scale enlarges the picture, so it is divided out here. With a canvas height
        // of 720 and a stage scale of 1.5, side is 480, and a 640 x 480 picture shows as 960 x
        // 720.
        var side = runwayCanvasTr.Rect.height / stageTr.LocalScale.Y;
        var isUpright = Screen.Orientation == ScreenOrientation.LandscapeLeft;
        var picture = rawImage.RectTr;
        picture.LocalEuler = new(0, texture.Rotation, 0);
        picture.LocalScale = new(activeWebCamType == WebCamType.Front ? -1 : 1, isUpright ? 1 : -1, 1);
        picture.SizeDelta = new(side * texture.Width / texture.Height, side);
    }
}
