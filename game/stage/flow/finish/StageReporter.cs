namespace Varnok;

/// <summary>
/// Tells the game and the server how a play has ended, each exactly once, however the play is left. The report of a win is what pays for
/// it; all else that a win gives is saved together with it, so that a kill leaves all of it or none.
/// </summary>
public class StageReporter(StageFinishDirect finishDirect) : ResettableEntity
{
    static readonly Dictionary<int, string> milestones = new()
    {
        [1] = "04_STAGE01 COMPLETE",
        [8] = "06_STAGE09 COMPLETE",
        [22] = "07_STAGE23 ACHIEVED",
        [71] = "08_STAGE72 ACHIEVED",
        [209] = "09_STAGE210 ACHIEVED",
    };

    [Injection] readonly Stage stage = null!;
    [Injection] readonly StageData stageData = null!;
    [Injection] readonly TurnCounter turnCounter = null!;
    [Injection] readonly SyncReportModule syncModule = null!;
    [Injection] readonly StageDirectorModule director = null!;
    bool isAnnounced;

    /// <summary>Before they became bombs.</summary>
    int movesLeft;

    /// <summary>From then on nothing can be added to the result.</summary>
    public bool IsReported { get; private set; }

    /// <summary>The coins that a win pays before any bonus.</summary>
    public int BasicReward => PlayInfo.IsDifficultStage() ? StageOptions.RewardCoinForDifficult : StageOptions.RewardCoinForBasic;

    StagePlayInfo PlayInfo => stageData.PlayInfo;
    bool IsForReal => !director.IsTrial && !Scouter.IsActive();

    /// <summary>Settles the reserved life and the studio's film, and tells the rest of the game.</summary>
    public void Announce(FinishType result)
    {
        if (isAnnounced) return;
        isAnnounced = true;
        movesLeft = stage.RemainActionCount;
        if (PlayInfo.IsNonstopStage() && IsForReal) new NonstopEventDataManager.StageFinished { Success = result == FinishType.Success }.Dispatch();
        stage.SettleReservation();
        new StageFinishDirect.StageTotallyFinished { StageGroup = PlayInfo.Group, StageNumber = PlayInfo.StageNumber, FinishType = result }
            .Dispatch();
    }

    /// <param name="coins">Never less than the basic reward is paid.</param>
    public void ReportClear(int coins)
    {
        if (IsReported || !IsForReal) return;
        using var together = StorageModule.SaveTogether();
        Announce(FinishType.Success);
        coins = Math.Max(coins, BasicReward);
        Report(FinishType.Success, progress: 1, coins, GameSystem.FindModule<EventScheduleModule>()?.GetStageRewardSeasonCoin(PlayInfo) ?? 0);
        GameSystem.FindModule<PiggyBankModule>()?.AddCoin(coins);
        if (PlayInfo.Kind == StageKind.Main) CountMainStage();
        else if (PlayInfo.Kind == StageKind.Repeat) CountRunwayStage();
        if (PlayInfo.Kind is StageKind.Main or StageKind.Repeat) CountForTailorClass();
    }

    /// <summary>The server hears only of a play whose start it knows.</summary>
    public void ReportLoss(FinishType result)
    {
        if (IsReported || !IsForReal) return;
        using var together = StorageModule.SaveTogether();
        Announce(result);
        if (!director.IsBoostersConsumed) return;
        var progress = EntitySystem.GetSnapshotList<Objective>().Select(goal => goal.GetPieceProgress()).DefaultIfEmpty().Average();
        Report(result, progress, coins: 0, seasonCoins: 0);
    }

    protected override bool OnSetup()
    {
        isAnnounced = IsReported = false;
        return true;
    }

    /// <summary>A play that is left after its last goal is won all the same.</summary>
    protected override void OnCleanup()
    {
        if (stage.Success) ReportClear(BasicReward);
        else if (director.IsBoostersConsumed) ReportLoss(FinishType.Giveup);
    }

    void Report(FinishType result, float progress, int coins, int seasonCoins)
    {
        IsReported = true;
        syncModule.FinishStage(PlayInfo, isCleared: result == FinishType.Success, isGiveUp: result == FinishType.Giveup, progress,
            turnCounter.CurrentTurn, movesLeft, finishDirect.ContinueCount, coins, seasonCoins, Heart.CurrentState);
    }

    void CountMainStage()
    {
        TownPopupSequenceModule.IsMainStageCleared = true;
        new ButterflyCollectingEventModule.AddButterflyQuery { Count = stageData.UsedButterflyCountOnStage }.Query();
        GameSystem.FindModule<CostumeDesignEventModule>()?.CountWonStage();
        if (PlayInfo.StageNumber == 1) Funnel.Send("Stage_01_Reward");
        if (milestones.TryGetValue(PlayInfo.StageNumber, out var milestone)) HvAdsModule.TrackingEvent(milestone, isOnceADay: false);
    }

    /// <summary>The series goes on only by its current stage.</summary>
    void CountRunwayStage()
    {
        TownPopupSequenceModule.IsRunwayStageCleared = true;
        if (PlayInfo.Group != BasicStorage.RepeatStageGroup || PlayInfo.StageNumber != PlayRepeatStageMenu.CurrentStageNumber) return;
        BasicStorage.RepeatStageCurrent++;
        StorageModule.SaveNow<BasicStorage>();
    }

    static void CountForTailorClass()
    {
        if (GameSystem.FindModule<TailorClassEventModule>() is not { } tailorClass || !tailorClass.IsEventOn()) return;
        tailorClass.SetEventOn();
        tailorClass.AddWinCount();
    }
}
