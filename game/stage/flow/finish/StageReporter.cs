namespace Varnok;

/// <summary>
/// Tells the game and the server once how a stage has ended, however the player leaves it. A win is saved in the moment of the last goal,
/// with all that it gives, and reported when the celebration has added its coins. If the program is killed in between, the next login
/// reports it without them.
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

    /// <summary>The butterflies of this stage that the hunt knows of.</summary>
    int countedButterflies;

    /// <summary>The moves that were left at the end, before they became bombs.</summary>
    int movesLeft;

    /// <summary>Whether the result has been reported, after which nothing can be added to it.</summary>
    public bool IsReported { get; private set; }

    /// <summary>The season coins of a win. The summary shows them, and they are paid even if the season ends meanwhile.</summary>
    public int SeasonCoins { get; private set; }

    /// <summary>What the player had before the gift of a tailor's class, which the counters leave out until it has appeared.</summary>
    public (int Tickets, Heart.State Lives) BeforeGift { get; private set; }

    /// <summary>The losses in a row before this result, which changes their saved number.</summary>
    public int FailuresBefore { get; private set; }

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
        FailuresBefore = StagePlayStateModule.ContinuousStageFailCount;
        if (PlayInfo.IsNonstopStage() && IsForReal) new NonstopEventDataManager.StageFinished { Success = result == FinishType.Success }.Dispatch();
        stage.SettleReservation();
        new StageFinishDirect.StageTotallyFinished { StageGroup = PlayInfo.Group, StageNumber = PlayInfo.StageNumber, FinishType = result }
            .Dispatch();
    }

    /// <summary>Saves a win that the celebration will add coins to.</summary>
    public void KeepWin()
    {
        if (isAnnounced || !IsForReal) return;
        Announce(FinishType.Success);
        SeasonCoins = GameSystem.FindModule<EventScheduleModule>()?.GetStageRewardSeasonCoin(PlayInfo) ?? 0;
        ReportWin(BasicReward, isFinal: false);
        if (PlayInfo.Kind == StageKind.Main) CountPieces(isFinal: false);
        else if (PlayInfo.Kind == StageKind.Repeat) MoveRunwayOn();
        GameSystem.FindModule<PiggyBankModule>()?.AddCoin(BasicReward);
        NewBoosterDialog.ExpectAfter(PlayInfo);
        LimitedCostumeMenu.NeedAutoPopUp |= PlayInfo is { Kind: StageKind.Main, StageNumber: LimitedCostumeMenu.AUTO_POP_UP_LEVEL };
        BeforeGift = (SyncResources.EventTicket, Heart.CurrentState);
        if (PlayInfo.Kind is StageKind.Main or StageKind.Repeat) CountForTailorClass();
    }

    /// <param name="coins">The coins that were earned; at least the basic reward is paid.</param>
    public void ReportClear(int coins)
    {
        if (IsReported || !IsForReal) return;
        KeepWin();
        coins = Math.Max(coins, BasicReward);
        ReportWin(coins, isFinal: true);
        GameSystem.FindModule<PiggyBankModule>()?.AddCoin(coins, isMore: true);
        if (PlayInfo.Kind == StageKind.Repeat) TownPopupSequenceModule.IsRunwayStageCleared = true;
        if (PlayInfo.Kind != StageKind.Main) return;
        TownPopupSequenceModule.IsMainStageCleared = true;
        CountPieces(isFinal: true);
        if (PlayInfo.StageNumber == 1) Funnel.Send("Stage_01_Reward");
        if (milestones.TryGetValue(PlayInfo.StageNumber, out var milestone)) HvAdsModule.TrackingEvent(milestone, isOnceADay: false);
    }

    /// <summary>Reports a loss. The server isn't told if it doesn't know that the stage was started.</summary>
    public void ReportLoss(FinishType result)
    {
        if (IsReported || !IsForReal) return;
        Announce(result);
        if (!director.IsBoostersConsumed) return;
        var progress = EntitySystem.GetSnapshotList<Objective>().Select(goal => goal.GetPieceProgress()).DefaultIfEmpty().Average();
        Report(result, progress, coins: 0, seasonCoins: 0, isFinal: true);
    }

    protected override bool OnSetup()
    {
        isAnnounced = IsReported = false;
        countedButterflies = 0;
        return true;
    }

    /// <summary>Reports the result if the player leaves early; a stage whose goals are reached counts as won.</summary>
    protected override void OnCleanup()
    {
        if (stage.Success) ReportClear(BasicReward);
        else if (director.IsBoostersConsumed) ReportLoss(FinishType.Giveup);
    }

    void ReportWin(int coins, bool isFinal) => Report(FinishType.Success, progress: 1, coins, SeasonCoins, isFinal);

    void Report(FinishType result, float progress, int coins, int seasonCoins, bool isFinal)
    {
        IsReported = isFinal;
        syncModule.FinishStage(PlayInfo, isCleared: result == FinishType.Success, isGiveUp: result == FinishType.Giveup, progress,
            turnCounter.CurrentTurn, movesLeft, finishDirect.ContinueCount, coins, seasonCoins, Heart.CurrentState, isFinal);
    }

    /// <summary>Gives the events the pieces that were set off until now. Those of the celebration follow at its end.</summary>
    void CountPieces(bool isFinal)
    {
        var butterflies = stageData.UsedButterflyCountOnStage;
        new ButterflyCollectingEventModule.AddButterflyQuery { Count = butterflies - countedButterflies, AreMoreComing = !isFinal }.Query();
        countedButterflies = butterflies;
        GameSystem.FindModule<CostumeDesignEventModule>()?.CountWonStage();
    }

    /// <summary>Moves on to the next runway stage, if the current one was won.</summary>
    void MoveRunwayOn()
    {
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
