/*
 * Writes the safe area, as fractions of the screen, into the anchors of one rectangle, on
 * registration and again when UIRoot reports a new size. Two developer commands switch a debug
 * canvas and show the device.
 */
using System.Collections;

namespace Varnok;

/// <summary>Keeps the node "UIRoot/SafeArea" and everything below it away from the notches of a phone.</summary>
public class SafeAreaController : Module
{
    [SceneObject("UIRoot/SafeArea")] readonly RectTransform safeAreaRect = null!;
    [SceneObject("UIRoot/SafeArea/SafeAreaDebugCanvas")] readonly RectTransform debugCanvasRect = null!;

    public override void OnRegistered()
    {
        debugCanvasRect.SetActive(false);
        UpdateSafeArea();
    }

    public override void OnUnregistering() => debugCanvasRect.SetActive(false);

    /// <summary>
    /// With zero offsets the rectangle ends exactly at its anchors: on a screen 2000 pixels wide, a
    /// left edge at 100 gives AnchorMin.X = 0.05. This holds only while the parent covers the
    /// screen.
    /// </summary>
    public void UpdateSafeArea()
    {
        (safeAreaRect.AnchorMin, safeAreaRect.AnchorMax) = SafeAreaHelper.GetFractions();
        (safeAreaRect.OffsetMin, safeAreaRect.OffsetMax) = (Vector2.Zero, Vector2.Zero);
    }

    [DevCommand("Varnok", "SafeArea 영역 표시 토글")]
    public void ToggleDebug() => debugCanvasRect.ToggleActive();

    [DevCommand("Varnok", "Device Model 정보 보기")]
    public IEnumerator ShowDeviceModel()
    {
        var text = $"DeviceModel={Device.Model}\nDeviceName={Device.Name}\nDeviceType={Device.Kind}";
        yield return BasicDialog.Wait(text, I18N.GetText("btn_ok"), DialogOptions.AutoClose);
    }

    [Handler]
    void Handler(UIRoot.Changed msg) => UpdateSafeArea();
}
