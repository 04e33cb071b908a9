namespace Varnok.Protocol;

/// <summary>Reports the end of a stage in an old form without season coins. Stored journals may still contain it.</summary>
[ToServer]
public class StagePlayResultReqV2 : PostReportReq
{
    public StageKind Kind;
    public int StageNumber;
    public bool IsHardStage;
    public PartnerCharacter Partner;
    public bool IsCleared;
    public bool IsGiveUp;
    public int TurnUsed;
    public int TurnLeft;
    public int RewardCoin;
    public float ObjectiveProgress;
    public int ContinueCount;
    public int HeartCount;
    public bool IsInfiniteHeart;

    [Reply] public int TotalCoinCount;
    [Reply] public int TotalStarCount;
    [Reply] public int TotalEventTicketCount;
}
