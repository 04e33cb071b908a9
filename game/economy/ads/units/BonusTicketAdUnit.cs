/*
 * Makes one shown advert, even one closed early, use up an eight-hour window (24 / 3, with the
 * inherited ResetCycle) for the ticket placement.
 */
namespace Varnok;

/// <summary>Offers more tickets at the ticket machine.</summary>
public class BonusTicketAdUnit : CountLimitAdUnit
{
    public override AdKind Kind => AdKind.BonusTicket;
    public override int MaxWatchCount => 1;

    protected override string UnitId => AppKey.BONUS_TICKET_AD_UNIT_ID;
    protected override TrackingNames Tracking => new("AD_TICKET", "TICKET", CountsCanceled: true);

    public override bool IsActive() => Level.IsCleared(TicketMachineModule.OPENING_STAGE);
}
