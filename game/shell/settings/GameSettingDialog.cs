/*
 * Opens, closes and refreshes the settings panel. OpenMenu and CloseMenu store their animation in
 * movement, and while it runs IsMoving blocks clicks and the fading in LateUpdate. The panel keeps
 * no copy of the settings: UpdateButtons reads them from their modules on registration, on opening
 * and after changes. The information texts are written on registration and whenever the server
 * connection opens or closes.
 */
using System.Collections;

namespace Varnok;

/// <summary>The settings, which open with the gear in the town's menu. Changes take effect at once.</summary>
public partial class GameSettingDialog : LateModule
{
    const string CANVAS = "UIRoot/CustomDialogCanvas";

    [SceneObject(CANVAS)] readonly RectTransform canvasTr = null!;
    [SceneObject(CANVAS + "/Background")] readonly CanvasGroup backgroundCg = null!;
    [SceneObject(CANVAS + "/Background")] readonly Image backgroundImage = null!;
    [Template("UI/GameSettingDialog", CANVAS, "GameSettingDialog")] readonly RectTransform gameSettingDialog = null!;

    [Injection] readonly DialogModule dialogModule = null!;
    [Injection] readonly LuskModule luskModule = null!;
    [Injection] readonly ServerModule serverModule = null!;
    [Injection] readonly LogoutModule logoutModule = null!;
    [Injection] readonly LocalPushModule localPushModule = null!;

    /// <summary>The animation in which the settings open or close. A chore of its own, so that they answer again even if it fails.</summary>
    [Managed] Chore? movement;

    CanvasGroup panelCg = null!;
    /// <summary>
    /// Becomes true before the opening animation and false only after the closing one, so it covers
    /// both movements.
    /// </summary>
    bool isMenuOpened;

    public class DialogShowCall : MessageBase;

    public bool IsEnabled => !IsMoving;

    /// <summary>True while the settings open or close and ignore clicks.</summary>
    bool IsMoving => movement is { IsExecuting: true };

    bool HasAccount => luskModule.IsLogined && !luskModule.IsGuest;

    public static void OpenOfficialFacebookUrl() => Application.OpenAddress(AppKey.GetOfficialPageUrl(I18N.Code));

    public bool IsActive() => gameSettingDialog.Node.ActiveSelf;

    public override void OnRegistered()
    {
        panelCg = gameSettingDialog.GetComponent<CanvasGroup>()!;
        CloseMenuImmidiate();
        ShowInformation();
        UpdateButtons();
    }

    public override void OnUnregistering()
    {
        // Settings that are already closed leave the canvas as it is.
        if (!isMenuOpened) return;
        CloseMenuImmidiate();
        canvasTr.SetActive(false);
    }

    /// <summary>Fades the settings out behind other dialogs, and their background just enough that the town stays equally dark.</summary>
    public override void LateUpdate()
    {
        if (!isMenuOpened || IsMoving) return;
        var covered = dialogModule.Dimming;
        panelCg.Alpha = 1 - covered;
        // Keeps the light that passes both backgrounds constant, if the other one darkens by
        // covered times the same alpha. With alpha 0.5 and covered 0.5 the result is 0.5 / 0.75 =
        // 0.67; the two then let through 0.67 and 0.75, together 0.5, as the settings' background
        // does alone.
        backgroundCg.Alpha = (1 - covered) / (1 - covered * backgroundImage.Color.a);
    }

    /// <summary>
    /// Hides only the panel, without sound or animation. The canvas and the town's menu are left to
    /// the caller.
    /// </summary>
    public void CloseMenuImmidiate()
    {
        isMenuOpened = false;
        gameSettingDialog.SetActive(false);
    }

    IEnumerator OpenMenu()
    {
        if (isMenuOpened) yield break;
        isMenuOpened = true;
        canvasTr.SetActive(true);
        gameSettingDialog.SetActive(true);
        UpdateButtons();
        SetMenuVisible(MenuType.None);
        SoundModule.PlaySound("PopupOpen");
        // The chore is stored before the wait begins, so that IsMoving can see it while this
        // routine is suspended.
        yield return movement = Chore.Create(DialogAnimation.ZoomIn(gameSettingDialog, backgroundCg, true));
    }

    IEnumerator CloseMenu()
    {
        // This doesn't stop a second call during the animation, since the flag is still true then;
        // CloseIfOpen tests IsMoving for that.
        if (!isMenuOpened) yield break;
        SoundModule.PlaySound("PopupClose", delay: 0.2f);
        yield return movement = Chore.Create(DialogAnimation.ZoomOut(gameSettingDialog, backgroundCg, true));
        SetMenuVisible(MenuType.All);
        CloseMenuImmidiate();
        canvasTr.SetActive(false);
    }

    /// <summary>
    /// Opening and closing use the same tag, so the call with All replaces the request made with
    /// None.
    /// </summary>
    void SetMenuVisible(MenuType visible) => new TownMenu.SetVisibleCall { Tag = ToString()!, VisibleStatus = visible }.Dispatch();

    /// <summary>Shows version, server, player and account, which support asks for.</summary>
    void ShowInformation()
    {
        var (variant, version) = (GameSystem.Config["Variant"], GameSystem.Config["Version"]);
        Write("Version", $"{variant}-{version} / {(serverModule.IsOpened ? "On" : "Off")} / {serverModule.ServerName}");
        var account = luskModule.Qosn.Length > 0 ? luskModule.Qosn : "-";
        // Without a Qosn, the "Live" variant shows "User ID: 7" and others show "User ID: 7 / -".
        Write("idText", $"User ID: {serverModule.UserId}" + (variant == "Live" ? "" : " / " + account));
    }

    void Write(string name, string text) => TextExForLocalize.SetText(gameSettingDialog.FindChildByName<Text>(name)!, text);

    void UpdateButtons()
    {
        var isLinked = luskModule.IsSnsConnected(QoSnsType.FaceBook);
        Show("FacebookAccount", isLinked);
        Show("FacebookAccountButton", !isLinked);
        Show("FacebookAccountButton/CoinTag", false);
        // Undoes the lock that the account button sets while it waits for the platform.
        SetLinkable(true);
        // Only on iOS does the label depend on how the player logged in; elsewhere the text stays
        // as it is.
        if (EnginePlatform.IsForIOS) gameSettingDialog.FindChildByPath<UILocalize>("FacebookAccountButton/Text")!.SetText(AccountLinking.LabelId(luskModule));

        Show("LogOutButton", HasAccount);
        Show("Leave", HasAccount);

        // Buttons without a page to open are hidden.
        Show("LuskButton", LuskModule.HasHelpPage);
        Show("FacebookLinkButton", AppKey.GetOfficialPageUrl(I18N.Code).Length > 0);
        Show("YoutubeButton", AppKey.VIDEO_CHANNEL_URL.Length > 0);

        ShowSwitch("BGM", !SoundModule.IsBGMMute);
        ShowSwitch("FX", !SoundModule.IsSoundMute);
        ShowSwitch("Haptic", !HapticModule.HapticMuteStatus);
        ShowSwitch("Notification", localPushModule.Enabled);
        // Exactly one of these two is shown, depending on whether the device supports haptics.
        Show("Haptic", HapticModule.HapticSupportStatus);
        Show("Blank", !HapticModule.HapticSupportStatus);
    }

    /// <summary>Shows the button that matches the current value; a click on it switches over.</summary>
    void ShowSwitch(string name, bool isOn)
    {
        Show(name + "OnButton", isOn);
        Show(name + "OffButton", !isOn);
    }

    void Show(string path, bool isShown) => gameSettingDialog.SetChildActiveByPath(path, isShown);

    void SetLinkable(bool value) => gameSettingDialog.FindChildByName<Button>("FacebookAccountButton")!.Interactable = value;

    /// <summary>
    /// The version line contains the state of the connection, so it is written again when that
    /// changes.
    /// </summary>
    [Handler] void Handler(ServerModule.Opened msg) => ShowInformation();
    [Handler] void Handler(ServerModule.Closed msg) => ShowInformation();
}
