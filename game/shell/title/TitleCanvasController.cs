/*
 * Shows one of two things: a progress bar while the login goes on, or the buttons that fit the
 * state of the server. Messages from the connection and the input block lead to Refresh, which
 * works out the visible buttons anew from the modules' current state. SetTargetProgress picks the
 * part of the bar to fill when a login step is reached, and Update moves the bar there frame by
 * frame. SetProgressActive ties both together, since showing the bar hides the town and login
 * buttons.
 */
using System.Collections;

namespace Varnok;

/// <summary>The title screen, which shows the progress of the login and then lets the player start.</summary>
public partial class TitleCanvasController : Module
{
    const int TITLE_BANNER = 1;

    [Injection] readonly ServerModule serverModule = null!;
    [Injection] readonly LuskModule luskModule = null!;
    [Injection] readonly ConnectionModule connectionModule = null!;
    [Injection] readonly InputBlockModule inputBlockModule = null!;

    [SceneObject("UIRoot/TitleCanvas")] readonly RectTransform canvasTr = null!;
    [SceneObject("UIRoot/TitleCanvas/TownButton")] readonly RectTransform townButtonTr = null!;
    [SceneObject("UIRoot/TitleCanvas/LoginButton")] readonly RectTransform loginButtonTr = null!;
    [SceneObject("UIRoot/TitleCanvas/VersionText")] readonly Text descText = null!;
    [SceneObject("UIRoot/TitleCanvas/ConnectingText")] readonly RectTransform connectingTextTr = null!;
    [SceneObject("UIRoot/TitleCanvas/AccountButton")] readonly RectTransform facebookAccountButtonTr = null!;
    [SceneObject("UIRoot/TitleCanvas/AccountButton/Text")] readonly Text facebookAccountButtonText = null!;
    [SceneObject("UIRoot/TitleCanvas/AccountButton/CoinTag")] readonly RectTransform facebookCoinTagTr = null!;
    [SceneObject("UIRoot/TitleCanvas/AccountText")] readonly RectTransform facebookDescTextTr = null!;
    [SceneObject("UIRoot/TitleCanvas/LoadingBar")] readonly LoadingBar progressBar = null!;

    [Managed] Chore? musicChore;
    /// <summary>
    /// The last step that set a target, kept so that repeated messages about the same step don't
    /// throw the bar back to its start.
    /// </summary>
    ConnectionModule.ConnectionStep lastStep;
    float curPercent, targetPercent;

    /// <summary>Sent when the title can show the publisher's offers.</summary>
    public class PromotionBanner : MessageBase;

    public override void OnRegistered()
    {
        canvasTr.SetActive(true);
        connectingTextTr.SetActive(false);
        progressBar.Message = I18N.GetText("label_connecting");
        SetProgressActive(false);
        SetTargetProgress();
        DisplayVersion();
        Refresh();
        musicChore = Chore.Execute(PlayMusic);
    }

    public override void OnUnregistering() => canvasTr.SetActive(false);

    public override void Update()
    {
        // An open server fills the bar at once, whatever the target is.
        if (connectionModule.CurrentStep == ConnectionModule.ConnectionStep.ServerOpened) curPercent = 100;
        else if (curPercent < targetPercent) curPercent = MathF.Min(curPercent + targetPercent * Time.Delta, targetPercent);
        SetProgress(curPercent);
    }

    public void SetProgress(float percent) => progressBar.Percent = percent;

    public bool IsProgressActive() => progressBar.Node.ActiveSelf;

    /// <summary>Shows or hides the progress bar. It stays hidden until the platform has answered.</summary>
    public void SetProgressActive(bool active)
    {
        // A request to show the bar can thus end in hiding it. In that case the buttons below are
        // left as they are.
        active &= connectionModule.CurrentStep > ConnectionModule.ConnectionStep.LuskEntered;
        progressBar.Node.SetActive(active);
        if (!active) return;
        townButtonTr.SetActive(false);
        loginButtonTr.SetActive(false);
    }

    /// <summary>Starts the title music after the jingle.</summary>
    static IEnumerator PlayMusic()
    {
        while (SoundModule.IsPlaying("LoadStart_jingle")) yield return WaitFor.Update();
        SoundModule.PlayBGM("TitleBgm");
    }

    /// <summary>Starts the next half of the progress bar; each of the two steps of the login fills one.</summary>
    void SetTargetProgress()
    {
        var step = connectionModule.CurrentStep;
        if (step is not (ConnectionModule.ConnectionStep.LuskAuthFinished or ConnectionModule.ConnectionStep.LuskLogined) || step == lastStep) return;
        if (!IsProgressActive()) SetProgressActive(true);
        lastStep = step;
        // LuskAuthFinished gives 0 and a target of 50. LuskLogined gives 50 and a target of 100,
        // which relies on it being the next value of the enum.
        curPercent = (step - ConnectionModule.ConnectionStep.LuskAuthFinished) * 50;
        targetPercent = curPercent + 50;
    }

    void DisplayVersion()
    {
        var (variant, version) = (GameSystem.Config["Variant"], GameSystem.Config["Version"]);
        descText.Value = variant == "Live" ? $"{variant}-{version}" : $"{variant}-{version}-{EnginePlatform.Backend}";
    }

    void Refresh()
    {
        ArrangeButtons();
        UpdateFacebookButton();
    }

    void ArrangeButtons()
    {
        // Before a login attempt, or while input is blocked, the player can't start.
        // SetProgressActive runs after the buttons are set and hides them if the bar shows, so the
        // login button for maintenance remains only up to the step LuskEntered.
        if (!connectionModule.IsLoginTriedCurrentAccount || inputBlockModule.IsBlocked)
        {
            townButtonTr.SetActive(false);
            loginButtonTr.SetActive(luskModule.IsMaintenance);
            SetProgressActive(true);
            return;
        }
        // The bar goes first, because showing it hides both buttons; the server's state then has
        // the last word on them.
        SetProgressActive(serverModule.IsOpening);
        townButtonTr.SetActive(serverModule.IsOpened);
        loginButtonTr.SetActive(serverModule.IsClosed);
        // Sent on each pass with an open server, so receivers can get it repeatedly while the
        // title is shown.
        if (serverModule.IsOpened) new PromotionBanner().Dispatch();
    }

    void UpdateFacebookButton()
    {
        // Linking is offered only to a player who is logged in, on an open server, and not linked
        // yet, so the button vanishes once an account is linked.
        var shown = connectionModule.IsLoginTriedCurrentAccount && !inputBlockModule.IsBlocked && luskModule.IsLogined && serverModule.IsOpened
            && !luskModule.IsSnsConnected(QoSnsType.FaceBook);
        facebookAccountButtonTr.SetActive(shown);
        facebookDescTextTr.SetActive(shown);
        facebookCoinTagTr.SetActive(false);
        if (shown && EnginePlatform.IsForIOS) TextExForLocalize.SetLocalizedText(facebookAccountButtonText, AccountLinking.LabelId(luskModule));
    }

    [Handler] void Handler(ServerModule.Opened msg) => luskModule.ShowBanner(TITLE_BANNER);
    [Handler] void Handler(LuskModule.AccountLinkResult msg) => UpdateFacebookButton();
    /// <summary>
    /// IsBlocked is changed before Allowed or Blocked is sent, so Refresh already sees the new
    /// value.
    /// </summary>
    [Handler] void Handler(InputBlockModule.Allowed msg) => Refresh();
    [Handler] void Handler(InputBlockModule.Blocked msg) => Refresh();

    [Handler]
    void Handler(ConnectionModule.Updated msg)
    {
        // Refresh comes before the progress: a newly reached step may show the bar and hide the
        // buttons again.
        Refresh();
        SetTargetProgress();
        // A required update takes precedence, so one message opens at most one of the two dialogs.
        if (msg.IsUpdateRequired) Chore.Execute(ShowUpdateDialog);
        else if (msg.IsMaybeMaintenance) ShowMaintenanceDialog();
    }
}
