namespace Varnok;

/// <summary>Writes one report about all stages: how often each one failed, and which ones have little room for boosters.</summary>
public class IteratorRun : RepeatingRun
{
    const int TIGHT_BOOSTER_SPACE = 9;

    readonly string resultFile;

    /// <param name="resultFile">The path of the report, without extension.</param>
    public IteratorRun(List<ScouterStage> stages, int loops, string resultFile) : base(stages, loops)
    {
        this.resultFile = resultFile;
        foreach (var column in (string[])["스테이지", ERROR_COLUMN, SHUFFLE_COLUMN, "부스터자리부족"]) Writer.AddLine(column);
    }

    protected override void WriteStage()
    {
        Writer.AddSet([Stage!.Name, $"{FailedByError}", $"{FailedByShuffle}", BoosterSpace <= TIGHT_BOOSTER_SPACE ? $"{BoosterSpace}" : ""]);
        if (StageIndex == Stages.Count - 1) Writer.Write(Locate(resultFile + ".csv"));
    }
}
