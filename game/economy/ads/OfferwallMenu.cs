using System.Collections;

namespace Varnok;

/// <summary>The town's button for the platform's offerwall. Rewards from there come by mail, which is fetched when it closes.</summary>
public class OfferwallMenu : LeftMenuEntity
{
    const int OPENING_STAGE = 12, CHECK_ATTEMPTS = 5;
    const float RECHECK_SECONDS = 60, OFFLINE_SECONDS = 3, CLOSED_CHANNEL_SECONDS = 5;

    [Injection] readonly LuskModule luskModule = null!;
    [Managed] Chore? visibleChecker;

    [SceneObject("UIRoot/TownMenuCanvas/Offerwall")] public override RectTransform RectTr { get; set; } = null!;
    [SceneObject("UIRoot/TownMenuCanvas/Offerwall")] public override Button Button { get; set; } = null!;

    public override MenuType MenuType => MenuType.Offerwall;

    /// <summary>Shows or hides the button without sliding. Does nothing while the menu itself hides the button.</summary>
    public void SetActiveDirectly(bool status)
    {
        if (IsVisible) RectTr.SetActive(status);
    }

    protected override bool OnSetup()
    {
        CheckVisibleCondition = isWanted => isWanted && Level.IsCleared(OPENING_STAGE) && luskModule.IsAvailableOfferwall();
        visibleChecker = Chore.Execute(Recheck);
        return base.OnSetup();
    }

    /// <summary>Checks every minute whether to show the button, as the platform doesn't tell when its offerwall comes or goes.</summary>
    IEnumerator Recheck()
    {
        while (true)
        {
            yield return WaitFor.GameSeconds(RECHECK_SECONDS);
            RefreshVisible(instant: false);
        }
    }

    [Handler("TownMenuCanvas/Offerwall")]
    void Handler(InputAssistant.Clicked msg)
    {
        if (AcceptClick() && luskModule.IsAvailableOfferwall()) luskModule.ShowOfferwall();
    }

    [Handler]
    IEnumerator Handler(LuskModule.OfferwallClosed msg)
    {
        for (var attempt = 0; attempt < CHECK_ATTEMPTS; attempt++)
        {
            yield return ConnectionModule.AssureLogin();
            if (!ConnectionModule.IsConnectable())
            {
                yield return WaitFor.GameSeconds(OFFLINE_SECONDS);
                continue;
            }
            var check = new CheckOfferwallReq();
            yield return WaitFor.Reply(check);
            if (check.Success) new MailModule.CheckMail { Count = 3, Interval = 5 }.Dispatch();
            if (!check.ChannelClosed) yield break;
            LogSystem.Info("CheckOfferwallReq ChannelClosed");
            yield return WaitFor.GameSeconds(CLOSED_CHANNEL_SECONDS);
        }
    }
}
