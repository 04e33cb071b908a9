namespace Varnok.Protocol;

/// <summary>Follows the login: fetches the server's rows and all that the account holds.</summary>
[ToServer]
public class SyncReqV3 : SuccessRequestBase
{
    /// <summary>Reports up to this one are applied and need not be sent again.</summary>
    [Reply] public long LastPostReportId;
    [Reply] public List<PayItemRow>? PayItems;
    [Reply] public List<StageAdjustRow>? StageAdjustRows;
    [Reply] public List<StageFixRow>? StageFixRows;
    [Reply] public List<EventInfoRowV2>? EventInfos;
    [Reply] public List<SpecialOfferRow>? SpecialOffers;
    [Reply] public int MainStageNumber;
    [Reply] public int MainStageLimit;
    [Reply] public string? RepeatStageGroup;

    /// <summary>Every balance, then the sums of what was handed out and has none.</summary>
    [Reply] public List<ServerItem>? TotalItems;
    [Reply] public string? SnsId;
    [Reply] public List<Friend>? Friends;
    [Reply] public List<Mail>? Mails;
    [Reply] public InAppPayInfo? InAppPayInfo;
    [Reply] public DailyRewardSolid? DailyRewardSolid;
    [Reply] public bool StoreEnable;
}
