namespace Varnok;

/// <summary>
/// Tells the game and the server once how a stage has ended, however the player leaves it. The server pays for a win when it gets the
/// report. Everything else that a win gives is saved with the report, so that closing the game at any moment loses nothing.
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

    /// <summary>The moves that were left at the end, before they became bombs.</summary>
    int movesLeft;

    /// <summary>Whether the result has been reported, after which nothing can be added to it.</summary>
    public bool IsReported { get; private set; }

    /// <summary>The coins that a win pays at least.</summary>
    public int BasicReward => PlayInfo.IsDifficultStage() ? StageOptions.RewardCoinForDifficult : StageOptions.RewardCoinForBasic;

    StagePlayInfo PlayInfo => stageData.PlayInfo;
    bool IsForReal => !director.IsTrial && !Scouter.IsActive();

    /// <summary>Takes or returns the reserved life or battery pack, and tells the rest of the game about the result.</summary>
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

    /// <param name="coins">The coins that were earned; at least the basic reward is paid.</param>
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

    /// <summary>Reports a loss. The server isn't told if it doesn't know that the stage was started.</summary>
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

    /// <summary>Reports the result if the player leaves early; a stage whose goals are reached counts as won.</summary>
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

    /// <summary>Moves on to the next runway stage, if the current one was won.</summary>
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
