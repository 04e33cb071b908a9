/*
 * Has one field more than the V2 form in each half, for season coins; as fields are read by
 * position, bytes of one form can't be read as the other.
 */
namespace Varnok.Protocol;

/// <summary>Reports that a stage has ended, won or lost.</summary>
[ToServer]
public class StagePlayResultReqV3 : PostReportReq
{
    public StageKind Kind;
    public int StageNumber;
    public bool IsHardStage;
    public PartnerCharacter Partner;
    public bool IsCleared;
    public bool IsGiveUp;
    public int TurnUsed;
    public int TurnLeft;
    public int CoinRewarded;
    public int SeasonCoinRewarded;
    public float ObjectiveProgress;
    public int ContinueCount;
    public int HeartCount;
    public bool IsInfiniteHeart;

    /// <summary>
    /// MergeRequestReply copies these totals into the request that was sent, leaving its own fields
    /// as they were.
    /// </summary>
    [Reply] public int TotalCoinCount;
    [Reply] public int TotalStarCount;
    [Reply] public int TotalEventTicketCount;
    [Reply] public int TotalSeasonCoinCount;
}
