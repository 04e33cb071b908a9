using System.Collections;

namespace Varnok;

/// <summary>The stage that is being played: knows the number of moves, whether the board rests, and whether the stage is over.</summary>
public partial class Stage : EntityBase, IResettableEntity
{
    const int TESTER_MOVES = 999;
    const float SECONDS_PER_ADDED_MOVE = 0.3f;

    readonly ActionCountChanged actionCountChangedMsg = new();
    readonly Stabled stabledMsg = new();
    readonly Unstabled unstabledMsg = new();
    readonly Judge.MatchTestAllQuery matchTestAllQuery = new();

    [Injection] readonly StageData stageData = null!;
    bool waitForIdle, isClearReserved;

    // True when a developer has set another speed for the stage than for the rest of the game.
    bool hasOwnSpeed;

    public int ActionCount { get; private set; }
    public int MaxActionCount { get; private set; }
    public int RemainActionCount => Math.Max(0, MaxActionCount - ActionCount);
    public bool IsStable { get; private set; }
    public bool Success { get; private set; }
    public int DeployedTileCount { get; private set; }
    public bool IsFinished { get; private set; }

    /// <summary>Whether the player's moves are over: the stage is finished, or will be won when the flying pieces have arrived.</summary>
    public bool IsDecided => IsFinished || isClearReserved;
    public bool IsStageClearProcessing { get; private set; }

    public bool IsPaused
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (value) new Paused().Dispatch();
            else new Resumed().Dispatch();
        }
    }

    public bool Setup()
    {
        BeginSetup();
        (ActionCount, DeployedTileCount) = (0, 0);
        MaxActionCount = Scouter.IsActive() && !Scouter.UseOriginalTurn() ? TESTER_MOVES : stageData.MaxActionCount + GetConsolationMoves();
        WaitIdle();
        hasOwnSpeed = !Scouter.IsActive() && StageOptions.PlaySpeedMultiply != 1;
        if (hasOwnSpeed) Time.Scale = StageOptions.PlaySpeedMultiply;
        return EndSetup();
    }

    /// <summary>Returns the next number for a piece that enters the board, counted from 1.</summary>
    public int GetDeployOrder() => ++DeployedTileCount;

    public void ConsumeActionCount(int count)
    {
        if (ActionCount == 0 && stageData.PlayInfo is { Kind: StageKind.Main, StageNumber: 1 }) Funnel.Send("Stage_01_Match");
        ActionCount += Math.Min(count, RemainActionCount);
        if (ActionCount > 0 && !Success) Reserve();
        CheckActionCount(false);
    }

    /// <summary>Takes the life or battery pack that the first move has reserved, or returns it when the stage is won.</summary>
    public void SettleReservation()
    {
        if (!Heart.IsInitialized) return;
        if (stageData.PlayInfo.IsNonstopStage()) BatteryPack.CheckAndUseReserved(cancel: Success);
        else Heart.CheckAndUseReserved(cancel: Success);
    }

    public void CheckActionCount(bool updateDisplayOnly)
    {
        (actionCountChangedMsg.ActionCount, actionCountChangedMsg.MaxActionCount) = (ActionCount, MaxActionCount);
        actionCountChangedMsg.UpdateDisplayOnly = updateDisplayOnly;
        actionCountChangedMsg.Dispatch();
        if (ActionCount >= MaxActionCount) Finish();
    }

    /// <summary>Adds moves one by one, and continues the stage if it had run out of them.</summary>
    public IEnumerator AddActionCount(int count)
    {
        var add = new ActionCountAdd();
        for (var i = 0; i < count; i++)
        {
            MaxActionCount++;
            CheckActionCount(true);
            add.Dispatch();
            SoundModule.PlaySound("moves_counter");
            HapticModule.TriggerHaptic(HapticType.StageDefault, 0);
            yield return WaitFor.GameSeconds(SECONDS_PER_ADDED_MOVE);
        }
        if (ActionCount < MaxActionCount) Resume();
        yield return Exitable.Dispatch(new ActionCountAddEnded());
    }

    /// <summary>Marks the board as moving, so that it must come to rest again.</summary>
    public void WaitIdle()
    {
        if (IsStable) unstabledMsg.Dispatch();
        waitForIdle = true;
        IsStable = false;
    }

    public void Finish()
    {
        if (IsFinished) return;
        IsFinished = true;
        new Finished { StageNumber = stageData.PlayInfo.StageNumber, IsCleared = Success }.Dispatch();
    }

    /// <summary>Ends the stage although it has moves left.</summary>
    public void ForceFinish() => Finish();

    public void Resume()
    {
        if (!IsFinished) return;
        IsFinished = false;
        new Continue().Dispatch();
    }

    public override void Update()
    {
        EntitySystem.Update<TileLight>();
        if (IsPaused) return;
        EntitySystem.Update<Generator>();
        EntitySystem.Update<Portal>();
        EntitySystem.Update<Match>();
        EntitySystem.Update<Bomb>();
        EntitySystem.Update<Tile>();
        EntitySystem.Update<Background>();
        EntitySystem.Update<Gimmick>();
        if (!waitForIdle || !IsAtRest() || StartsMatch()) return;
        waitForIdle = false;
        IsStable = true;
        stabledMsg.Dispatch();
    }

    protected override void OnCleanup()
    {
        SettleReservation();
        IsStable = Success = IsFinished = IsStageClearProcessing = waitForIdle = isClearReserved = false;
        IsPaused = false;
        if (hasOwnSpeed) Time.Scale = 1;
    }

    /// <summary>Reserves a life or battery pack and saves it at once, so that closing the game doesn't avoid the cost.</summary>
    void Reserve()
    {
        if (!Heart.IsInitialized || Scouter.IsActive()) return;
        var isNonstop = stageData.PlayInfo.IsNonstopStage();
        if (!isNonstop && !Heart.ReserveUse) Heart.ReserveUse = true;
        if (!isNonstop || BatteryPack.ReserveUse) return;
        BatteryPack.ReserveUse = true;
        new NonstopEventDataManager.StageStarted().Dispatch();
    }

    /// <summary>Returns extra moves for players who have failed an early stage several times.</summary>
    int GetConsolationMoves() => stageData.PlayInfo is { Kind: StageKind.Main, StageNumber: >= 5 and <= 14 }
        ? BasicStorage.LevelTryCount switch { >= 6 => 5, >= 3 => 3, _ => 0 }
        : 0;

    /// <summary>Starts matches that were missed, because a piece could still fall when the others came to rest beside it.</summary>
    bool StartsMatch() => matchTestAllQuery.Query() && matchTestAllQuery.Matched;

    static bool IsAtRest()
    {
        if (EntitySystem.IsExist<Bomb>() || EntitySystem.IsExist<Match>()) return false;
        foreach (var generator in EntitySystem.Enumerable<Generator>())
            if (generator.IsSpawnable())
                return false;
        foreach (var portal in EntitySystem.Enumerable<Portal>())
            if (!portal.IsSleepOrReady)
                return false;
        foreach (var gimmick in EntitySystem.Enumerable<Gimmick>())
            if (!gimmick.IsAtRest())
                return false;
        foreach (var tile in EntitySystem.Enumerable<Tile>())
            if (!tile.IsAtRest())
                return false;
        return true;
    }

    [Handler]
    void Handler(Judge.Swapped msg)
    {
        WaitIdle();
        if (msg.IsDevMode) CheckActionCount(false);
        else ConsumeActionCount(1);
    }

    [Handler]
    void Handler(Judge.Burst msg)
    {
        WaitIdle();
        ConsumeActionCount(1);
    }

    [Handler]
    void Handler(Judge.CombineBomb msg)
    {
        WaitIdle();
        ConsumeActionCount(1);
    }

    [Handler] void Handler(Judge.SwapFailed msg) => WaitIdle();
    [Handler] void Handler(Judge.MoveFailed msg) => WaitIdle();
    [Handler] void Handler(Judge.Shuffled msg) => WaitIdle();
    [Handler] void Handler(Tile.Deployed msg) => WaitIdle();
    [Handler] void Handler(Tile.Swapped msg) => WaitIdle();
    [Handler] void Handler(Tile.BeginDrop msg) => WaitIdle();
    [Handler] void Handler(Bomb.Spawned msg) => WaitIdle();

    /// <summary>Ends the stage if its goals are reached before the first move.</summary>
    [Handler] void Handler(DeployFinished msg) => CheckGoals();

    [Handler]
    void Handler(Objective.Completed msg)
    {
        SoundModule.PlaySound("Match3GoalComplete", delay: 0.5f);
        CheckGoals();
    }

    [Handler] void Handler(CollectableObjective.CompleteReserved msg) => CheckGoals();
    [Handler] void Handler(ClearReserved msg) => isClearReserved = true;

    [Handler]
    void Handler(DevForceFinish msg)
    {
        if (msg.Success) Win();
        Finish();
    }

    [Handler] void Handler(StageFinishDirect.StageClearProcessing msg) => IsStageClearProcessing = true;

    [Handler]
    bool Handler(StateQuery query)
    {
        query.IsStable = IsStable;
        return true;
    }

    /// <summary>Ends the player's moves once all goals are sure to be reached, and the stage once they are.</summary>
    void CheckGoals()
    {
        if (!EntitySystem.IsExist<Objective>()) return;
        var isCleared = true;
        foreach (var objective in EntitySystem.Enumerable<Objective>())
        {
            if (!objective.IsCompleteReserved) return;
            isCleared &= objective.IsCompleted;
        }
        if (!isClearReserved) new ClearReserved().Dispatch();
        if (!isCleared) return;
        Win();
        Finish();
    }

    void Win()
    {
        if (Success) return;
        Success = true;
        // The life comes back with the win, or the player still has to earn both.
        SettleReservation();
        new Won().Dispatch();
    }
}
