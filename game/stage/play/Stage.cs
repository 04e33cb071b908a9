namespace Varnok;

/// <summary>The running play: its moves, when its board is at rest, when it is over.</summary>
public class Stage : EntityBase, IResettableEntity
{
    readonly ActionCountChanged actionCountChangedMsg = new();
    readonly Stabled stabledMsg = new();
    readonly Unstabled unstabledMsg = new();
    readonly Judge.MatchTestAllQuery matchTestAllQuery = new();

    [Injection] StageData stageData = null!;
    bool waitForIdle;

    public class ActionCountChanged : MessageBase
    {
        public int ActionCount, MaxActionCount;

        /// <summary>Moves were given, not used.</summary>
        public bool UpdateDisplayOnly;
    }

    /// <summary>The board has come to rest.</summary>
    public class Stabled : MessageBase;

    /// <summary>Something moves on a board that was at rest.</summary>
    public class Unstabled : MessageBase;

    public class Finished : MessageBase
    {
        public int StageNumber;
        public bool IsCleared;
    }

    /// <summary>A finished play goes on.</summary>
    public class Continue : MessageBase;

    /// <summary>Every objective is met, or will be when the pieces in flight have landed.</summary>
    public class ClearReserved : MessageBase;
    public class Paused : MessageBase;
    public class Resumed : MessageBase;
    public class ActionCountAdd : MessageBase;
    public class ActionCountAddEnded : MessageBase;

    /// <summary>The pieces of a new board stand.</summary>
    public class TileDeployed : MessageBase;

    /// <summary>A new board is complete.</summary>
    public class DeployFinished : MessageBase;

    public class DevForceFinish : MessageBase
    {
        public bool Success;
    }

    public class StateQuery : QueryBase
    {
        public bool IsStable;
    }

    public int ActionCount { get; private set; }
    public int MaxActionCount { get; private set; }
    public int RemainActionCount => Math.Max(0, MaxActionCount - ActionCount);
    public bool IsStable { get; private set; }
    public bool Success { get; private set; }
    public int DeployedTileCount { get; private set; }
    public bool IsFinished { get; private set; }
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
        MaxActionCount = stageData.MaxActionCount;
        WaitIdle();
        return EndSetup();
    }

    /// <summary>Numbers pieces in the order in which they came onto the board, from 1.</summary>
    public int GetDeployOrder() => ++DeployedTileCount;

    public void ConsumeActionCount(int count)
    {
        ActionCount += Math.Min(count, RemainActionCount);
        CheckActionCount(false);
    }

    public void CheckActionCount(bool updateDisplayOnly)
    {
        (actionCountChangedMsg.ActionCount, actionCountChangedMsg.MaxActionCount) = (ActionCount, MaxActionCount);
        actionCountChangedMsg.UpdateDisplayOnly = updateDisplayOnly;
        actionCountChangedMsg.Dispatch();
        if (ActionCount >= MaxActionCount) Finish();
    }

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

    protected override void OnCleanup() => IsStable = Success = IsFinished = IsStageClearProcessing = waitForIdle = false;

    /// <summary>Pieces may have come to lie beside their like in a moment when one of them could still have fallen.</summary>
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

    [Handler]
    bool Handler(StateQuery query)
    {
        query.IsStable = IsStable;
        return true;
    }
}
