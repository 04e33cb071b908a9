namespace Varnok.Protocol;

/// <summary>The result of a play without season coins, as a stored journal may still hold it.</summary>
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
