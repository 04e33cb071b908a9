namespace Varnok.Protocol;

/// <summary>Comes after the login, and fetches the server's tables and everything that the account has.</summary>
[ToServer]
public class SyncReqV3 : SuccessRequestBase
{
    /// <summary>The last report that the server has applied. It and all earlier ones need not be sent again.</summary>
    [Reply] public long LastPostReportId;
    [Reply] public List<PayItemRow>? PayItems;
    [Reply] public List<StageAdjustRow>? StageAdjustRows;
    [Reply] public List<StageFixRow>? StageFixRows;
    [Reply] public List<EventInfoRowV2>? EventInfos;
    [Reply] public List<SpecialOfferRow>? SpecialOffers;
    [Reply] public int MainStageNumber;
    [Reply] public int MainStageLimit;
    [Reply] public string? RepeatStageGroup;

    /// <summary>Every balance and, after these, the totals of things that were handed out but have no balance.</summary>
    [Reply] public List<ServerItem>? TotalItems;
    [Reply] public string? SnsId;
    [Reply] public List<Friend>? Friends;
    [Reply] public List<Mail>? Mails;
    [Reply] public InAppPayInfo? InAppPayInfo;
    [Reply] public DailyRewardSolid? DailyRewardSolid;
    [Reply] public bool StoreEnable;
}
