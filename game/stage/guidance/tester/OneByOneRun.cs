namespace Varnok;

/// <summary>Plays the stages as a player does, each with its own moves and until it is won, and writes down the number of tries.</summary>
public class OneByOneRun : ScouterRun
{
    readonly string resultFile;
    readonly int maxTryCount;
    int tryCount, totalTryCount;

    /// <param name="resultFile">The path of the report, without extension.</param>
    /// <param name="maxTryCount">The number of losses on one stage that ends the run; 0 for no limit.</param>
    public OneByOneRun(List<ScouterStage> stages, int loops, string resultFile, int maxTryCount) : base(stages, loops)
    {
        this.resultFile = resultFile;
        this.maxTryCount = maxTryCount;
        Writer.AddLine("스테이지");
        foreach (var name in stages.Select(stage => stage.Name).Append("총 시도")) Writer.AddValue(column: 0, name);
        Writer.AddLine(LoopColumn);
    }

    public override bool BeginsAnew => StageIndex == 0 && tryCount == 0;

    string LoopColumn => $"{LoopCount + 1}";

    public override void Account(Ending ending, int turn, string difficulty)
    {
        tryCount++;
        var tries = $"{tryCount}/{(maxTryCount > 0 ? maxTryCount : "무제한")}";
        Log(difficulty, $"stageIndex = {StageIndex + 1}/{Stages.Count} tryCount = {tries} loopRemain = {Loops - LoopCount - 1}",
            100f / Loops * (LoopCount + (float)StageIndex / Stages.Count));
        if (ending != Ending.Won && tryCount != maxTryCount) return;

        Writer.AddValue(LoopColumn, $"{tryCount}");
        totalTryCount += tryCount;
        tryCount = 0;
        if (ending != Ending.Won) End();
        else if (++StageIndex == Stages.Count) EndLoop();
    }

    void EndLoop()
    {
        Writer.AddValue(LoopColumn, $"{totalTryCount}");
        totalTryCount = StageIndex = 0;
        if (++LoopCount < Loops) Writer.AddLine(LoopColumn);
        else End();
    }

    void End()
    {
        StageIndex = Stages.Count;
        Writer.Write(Locate(resultFile + ".csv"));
    }
}
