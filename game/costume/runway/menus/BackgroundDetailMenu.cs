/*
 * Puts a still picture or the camera's live picture behind the runway and keeps the stage light
 * and the camera button in step with it. Choose leads to ChangeBackground, directly for a picture
 * and after a permission check for the camera. SelectedBackground changes only when a background
 * is really shown, and it outlives ShowPlainStage, so the next SetupMenu brings it back.
 */
using System.Collections;

namespace Varnok;

/// <summary>The photo studio's menu of backgrounds: pictures, or a camera of the device. The choice is kept for the next time.</summary>
public class BackgroundDetailMenu : ScreenshotDetailMenu
{
    public const string DEFAULT_BACKGROUND_NAME = "Runway", WEB_CAM_BACKGROUND_NAME = "WebCam";

    const string BACKGROUND = CANVAS + "/Runway/Stage/Background";

    [SceneObject(BACKGROUND)] readonly RectTransform screenshotBgTr = null!;
    [SceneObject(BACKGROUND + "/Image")] readonly Image screenshotBgImage = null!;
    [SceneObject(BACKGROUND + "/WebCam")] readonly RunwayWebCamComponent screenshotBgWebCam = null!;
    [SceneObject(CANVAS + "/ScreenshotMode/Overlay/CameraButton")] readonly RectTransform cameraButtonTr = null!;
    /// <summary>
    /// The same node as the controller's loopLightFx, which is switched on after a show and off on
    /// closing; here it gives way to a custom background.
    /// </summary>
    [SceneObject(CANVAS + "/Runway/Fx_house_clothes_loop_light")] readonly SceneNode loopFx = null!;
    [SceneObject(BUTTONS + "/BackgroundButton/Image")] readonly Image selectedBgImage = null!;

    [Managed] Chore? webCamChore;

    public string SelectedBackground { get; private set; } = DEFAULT_BACKGROUND_NAME;

    [TemplatePool("UI/BackgroundMenu", PANEL, "BackgroundMenu")] public override RectTransform MenuTr { get; set; } = null!;

    protected override string SelectedName => SelectedBackground;

    public override void SetupMenu()
    {
        ItemListTr.SetChildActiveByName(WEB_CAM_BACKGROUND_NAME, RunwayWebCamComponent.MainCameraAvailable);
        Choose(SelectedBackground);
    }

    /// <summary>Shows the wardrobe's normal stage again, and remembers the chosen background.</summary>
    public void ShowPlainStage()
    {
        // Cancelled first, or a permission granted late would bring the background back onto the
        // plain stage.
        webCamChore.SafeCancel();
        SetWebCamOn(false);
        screenshotBgTr.SetActive(false);
        loopFx.SetActive(true);
    }

    public void SwitchCamera()
    {
        // The visible button is the sign that the camera is in use and a front camera exists, so
        // no separate flag is kept.
        if (GetCameraButtonStatus()) screenshotBgWebCam.SwitchCamera();
    }

    public bool GetCameraButtonStatus() => cameraButtonTr.Node.ActiveSelf;
    public void ShowCameraButton() => cameraButtonTr.SetActive(RunwayWebCamComponent.FrontCameraAvailable);
    public void HideCameraButton() => cameraButtonTr.SetActive(false);

    protected override void OnCleanup()
    {
        SetWebCamOn(false);
        screenshotBgTr.SetActive(false);
        screenshotBgImage.Sprite = null;
        base.OnCleanup();
    }

    protected override void ShowOnButton(Transform item) => selectedBgImage.Sprite = PictureOf(item).Sprite;

    protected override void Choose(string itemName)
    {
        // While the permission check runs, other choices are ignored; otherwise its late result
        // would replace the newer choice.
        if (webCamChore is { IsExecuting: true }) return;
        // An item without a sprite only causes a warning, and the former background and selection
        // stay.
        if (itemName == WEB_CAM_BACKGROUND_NAME) webCamChore = Chore.Execute(AskForWebCam);
        else if (PictureOf(ItemListTr.FindChildByName(itemName)!).Sprite is { } sprite) ChangeBackground(itemName, sprite);
        else LogSystem.Warning("배경 이미지 리소스가 존재하지 않습니다, name=" + itemName);
    }

    IEnumerator AskForWebCam()
    {
        var permission = ChoreReturn.Call(PhotoPermission.TryGetPermission(PhotoAccess.Camera));
        yield return permission;
        // On refusal nothing changes, so the former choice stays selected.
        if (permission.Value) ChangeBackground(WEB_CAM_BACKGROUND_NAME, sprite: null);
    }

    /// <param name="sprite">The background picture; null for the camera.</param>
    void ChangeBackground(string name, Sprite? sprite)
    {
        screenshotBgTr.SetActive(true);
        screenshotBgImage.Sprite = sprite;
        // For the camera the still image is hidden, so that it doesn't lie over the video.
        screenshotBgImage.Node.SetActive(sprite != null);
        loopFx.SetActive(false);
        SetWebCamOn(sprite == null);
        SelectedBackground = name;
        UpdateListItems(updateScroll: false);
    }

    void SetWebCamOn(bool isOn)
    {
        // The node goes on before Play, because the component has no active texture until it has
        // initialized, and Play would do nothing.
        screenshotBgWebCam.Node.SetActive(isOn);
        if (isOn)
        {
            ShowCameraButton();
            screenshotBgWebCam.Play();
            return;
        }
        HideCameraButton();
        screenshotBgWebCam.Stop();
    }

    [Handler("BackgroundItem")] void Handler(InputAssistant.Clicked msg) => Click(msg);
}
