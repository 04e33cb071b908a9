/*
 * Places the ticket counter beside its neighbours and keeps its button and reward light in step
 * with the runway mileage. Changes to tracking, enabling, visibility and mileage all pass through
 * UpdateView. The position depends on CoinStatus and RefillStatus, so their visibility must be up
 * to date before OnChangeVisible runs; PlayerStatus therefore lists this counter after them.
 */
using System.Collections;

namespace Varnok;

/// <summary>Counts the tickets, and opens the runway's mileage at a click. It shines and wiggles while a reward waits there.</summary>
public class EventTicketStatus() : BalanceStatus(ServerItemType.EventTicket)
{
    const float FIRST_PLACE = 50, SECOND_PLACE = 300, THIRD_PLACE = 540, MACHINE_CLOSE_DELAY = 0.4f;

    [SceneObject("UIRoot/PlayerStatusCanvas/EventTicketStatus/Image")] readonly Animator animator = null!;
    [SceneObject("UIRoot/PlayerStatusCanvas/EventTicketStatus/Image/Light")] readonly RectTransform lightTr = null!;

    [Injection] readonly CoinStatus coinStatus = null!;
    [Injection] readonly RunwayMileage runwayMileage = null!;

    [SceneObject("UIRoot/PlayerStatusCanvas/EventTicketStatus")] public override RectTransform RectTr { get; set; } = null!;
    public override StatusType StatusType => StatusType.EventTicket;
    public int EventTicketValue => Value;

    /// <summary>Explains where to get tickets, to a player who has too few.</summary>
    public static IEnumerator ShowNoticeDialog() => Explain("UI/TicketDescDialog", HELP_OPTIONS | DialogOptions.ChildDialog);

    public override void SetTrackMode(bool isTrackMode, int customValue = 0)
    {
        base.SetTrackMode(isTrackMode, customValue);
        UpdateView();
    }

    protected override void OnRefreshEnable() => UpdateView();

    protected override void OnChangeVisible()
    {
        var hasSide = RefillStatus.IsAnyVisible;
        // Lives and coins together put it at 540, either one alone at 300, neither at 50. Coins
        // fixed to the right always mean 540, because they leave room for a counter at their left.
        var x = coinStatus.IsFixToRight || hasSide && coinStatus.IsVisible ? THIRD_PLACE : hasSide || coinStatus.IsVisible ? SECOND_PLACE : FIRST_PLACE;
        if (x != RectTr.AnchoredPosition.X && !Scouter.IsActive()) LogSystem.Info($"EVENT TICKET STATUS SET X = {x}");
        PlaceX(x);
        UpdateView();
    }

    void UpdateView()
    {
        // A frozen counter can't be clicked, which is why SetTrackMode has to call this method.
        Button.Interactable = runwayMileage.IsUnlocked && IsTrackMode;
        var isLit = runwayMileage.ExistReward && IsEnable;
        // Without this return, each refresh would reset an animation that is already running.
        if (isLit == animator.Enabled) return;
        lightTr.SetActive(isLit);
        animator.Enabled = isLit;
        animator.Reset();
    }

    [Handler] void Handler(RunwayMileage.StateChanged msg) => UpdateView();

    [Handler("PlayerStatusCanvas/EventTicketStatus", ChoreScheme.SingleManaged)]
    IEnumerator Handler(InputAssistant.Clicked msg)
    {
        if (!AcceptClick() || !TownPopupSequenceModule.IsSequenceEnd()) yield break;
        if (DialogModule.FocusedDialog is TicketMachineDialog machine)
        {
            // Reserved before the wait, so that the delay runs from the start of the transition
            // and not from its end.
            DPC.Reserve(MACHINE_CLOSE_DELAY, machine.Close);
            yield return TransitionManager.TransitionOn(TransitionType.Focus, fadeBGM: false);
        }
        RunwayMileageDialog.Show(DialogOptions.AutoCloseChildDialog | DialogOptions.NoBackground);
    }
}
