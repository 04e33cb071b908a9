namespace Varnok;

/// <summary>Plays in the player's place: it scores every move that the board offers, and makes the best.</summary>
public partial class AutoPlay : PoolableEntity
{
    readonly PlayTurn playTurnMsg = new();
    readonly CurrentProgress currentProgressMsg = new();

    [Injection] readonly Grid grid = null!;
    [Injection] readonly Gravity gravity = null!;
    [Injection] readonly StageData stageData = null!;
    int sceneIndex;

    /// <summary>What a cell is worth to an objective.</summary>
    public enum Score { None, Objective, Destory }

    /// <summary>A move; without a direction the bomb in the cell goes off.</summary>
    public class PlayTurn : MessageBase
    {
        public PointI TargetCell, PlayDirection;
        public bool Logging;
    }

    /// <summary>How the play stands before a move.</summary>
    public class CurrentProgress : MessageBase
    {
        /// <summary>Of all goals together, 0 to 1.</summary>
        public float Progress;

        /// <summary>The moves made, and those that the stage's file gives.</summary>
        public int Turn, MaxActionCount;
    }

    /// <summary>For the services that are set up after this one.</summary>
    StageDomain Domain { get => field ??= GameSystem.FindDomain<StageDomain>()!; set; }

    /// <summary>Whether it made one of the moves.</summary>
    public bool PlayOnce(IReadOnlyDictionary<PointI, AdviseInfo> adviseInfos)
    {
        var log = ScouterOptions.AutoPlayLogging;
        if (!ScouterOptions.EnableAutoPlay || adviseInfos.Count == 0) return false;
        DispatchCurrentProgress();
        if (GetBestPlay(adviseInfos, log) is not var (cell, direction)) return false;
        Play(cell, direction, log);
        return true;
    }

    /// <summary>Of equally good moves the first. None when no move can be made.</summary>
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
            // A bad move is better than none.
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
