namespace Varnok;

/// <summary>Tells the server the result of a play, which is what pays for a win.</summary>
public class StageReporter : ResettableEntity
{
    [Injection] readonly Stage stage = null!;
    [Injection] readonly StageData stageData = null!;
    [Injection] readonly TurnCounter turnCounter = null!;
    [Injection] readonly SyncReportModule syncModule = null!;
    [Injection] readonly StageDirectorModule director = null!;
    bool isResultReported;

    protected override bool OnSetup()
    {
        isResultReported = false;
        return true;
    }

    /// <summary>A play that is left after its last goal is won all the same.</summary>
    protected override void OnCleanup() => ReportResult(stage.Success ? FinishType.Success : FinishType.Giveup);

    void ReportResult(FinishType result)
    {
        var isCleared = result == FinishType.Success;
        if (isResultReported || !(director.IsBoostersConsumed || isCleared) || Scouter.IsActive()) return;
        isResultReported = true;
        var progress = isCleared ? 1 : EntitySystem.GetSnapshotList<Objective>().Select(goal => goal.GetPieceProgress()).DefaultIfEmpty().Average();
        syncModule.FinishStage(stageData.PlayInfo, isCleared, isGiveUp: result == FinishType.Giveup, progress, turnCounter.CurrentTurn,
            stage.RemainActionCount, continueCount: 0, coinRewarded: 0, seasonCoinRewarded: 0, Heart.CurrentState);
    }

    [Handler] void Handler(StageFinishDirect.StageTotallyFinished msg) => ReportResult(msg.FinishType);
}
