namespace Varnok;

/// <summary>The automatic player: scores every possible move and makes the best one.</summary>
public partial class AutoPlay : PoolableEntity
{
    readonly PlayTurn playTurnMsg = new();
    readonly CurrentProgress currentProgressMsg = new();

    [Injection] readonly Grid grid = null!;
    [Injection] readonly Gravity gravity = null!;
    [Injection] readonly StageData stageData = null!;
    int sceneIndex;

    /// <summary>What hitting a cell is worth for a goal.</summary>
    public enum Score { None, Objective, Destory }

    /// <summary>Sent to make a move. With the direction zero, the bomb in the cell is set off.</summary>
    public class PlayTurn : MessageBase
    {
        public PointI TargetCell, PlayDirection;
        public bool Logging;
    }

    /// <summary>Sent before each move, with the progress of the stage.</summary>
    public class CurrentProgress : MessageBase
    {
        /// <summary>The average progress of all goals, from 0 to 1.</summary>
        public float Progress;

        /// <summary>The number of moves made so far, and the number that the stage's file gives.</summary>
        public int Turn, MaxActionCount;
    }

    /// <summary>The objects of the stage, looked up on first use, because some are set up after this one.</summary>
    StageDomain Domain { get => field ??= GameSystem.FindDomain<StageDomain>()!; set; }

    /// <summary>Makes the best move. Returns false when automatic play is off or there is no move.</summary>
    public bool PlayOnce(IReadOnlyDictionary<PointI, AdviseInfo> adviseInfos)
    {
        var log = ScouterOptions.AutoPlayLogging;
        if (!ScouterOptions.EnableAutoPlay || adviseInfos.Count == 0) return false;
        DispatchCurrentProgress();
        if (GetBestPlay(adviseInfos, log) is not var (cell, direction)) return false;
        Play(cell, direction, log);
        return true;
    }

    /// <summary>Returns the best move, the first one of equals; null when there is none.</summary>
    public (PointI Cell, PointI Direction)? GetBestPlay(IReadOnlyDictionary<PointI, AdviseInfo> adviseInfos, bool log)
    {
        LookAtBoard();
        if (log) EngineConsole.Info($"@@@@@ 진척도 {stageProgress} @@@@@");
        (PointI, PointI)? choice = null;
        var best = -1f;
        foreach (var (cell, info) in adviseInfos)
        {
            if (grid.GetTile(cell) == null) continue;
            if (info.IsBomb) Consider(cell, PointI.Zero, CalculateBurstScore(cell, log));
            if (!Domain.Judge.IsSwapable(cell)) continue;
            ReadOnlySpan<(PointI, MatchTestResult)> swaps =
                [(PointI.Top, info.Top), (PointI.Bottom, info.Bottom), (PointI.Right, info.Right), (PointI.Left, info.Left)];
            foreach (var (direction, match) in swaps)
                if ((info.IsBomb || match.Success) && Domain.Judge.IsSwapable(cell + direction))
                    Consider(cell, direction, CalculateSwapScore(cell, direction, match, log));
        }
        return choice;

        void Consider(PointI cell, PointI direction, float score)
        {
            if (log)
                EngineConsole.Info(direction == PointI.Zero
                    ? $"%%Burst%% 위치 {cell.x},{cell.y} 점수 {score} 최대:{best}"
                    : $"%%Swap%% 위치 {cell.x},{cell.y} DIR {direction.x}, {direction.y} 점수 {score} 최대:{best}");
            // Any move is better than none, even one with a negative score.
            if (choice == null || score > best) choice = (cell, direction);
            best = Math.Max(best, score);
        }
    }

    public void Play(PointI cell, PointI direction, bool log)
    {
        if (log) EngineConsole.Info($"!!!!! PLAY !!!!! {cell} {direction}");
        playTurnMsg.TargetCell = cell;
        playTurnMsg.PlayDirection = direction;
        playTurnMsg.Logging = log;
        playTurnMsg.Dispatch();
    }

    protected override bool OnSetup()
    {
        sceneIndex = 0;
        return true;
    }

    protected override void OnCleanup()
    {
        Domain = null!;
        ForgetBoard();
    }

    void DispatchCurrentProgress()
    {
        currentProgressMsg.Progress = EntitySystem.GetSnapshotList<Objective>().Select(objective => objective.Progress).DefaultIfEmpty().Average();
        currentProgressMsg.Turn = Domain.Stage.ActionCount;
        currentProgressMsg.MaxActionCount = stageData.MaxActionCount;
        currentProgressMsg.Dispatch();
    }

    [Handler] void Handler(StageDirectorModule.SceneIndexChanged msg) => sceneIndex = msg.SceneIndex;
}
