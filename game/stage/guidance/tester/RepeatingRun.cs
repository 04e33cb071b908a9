namespace Varnok;

/// <summary>Plays each stage a number of times, with more moves than needed, before the next one.</summary>
public abstract class RepeatingRun(List<ScouterStage> stages, int loops) : ScouterRun(stages, loops)
{
    public const string ERROR_COLUMN = "에러실패", SHUFFLE_COLUMN = "셔플실패";

    public override bool BeginsAnew => LoopCount == 0;

    // For the current stage.
    protected int FailedByError { get; private set; }
    protected int FailedByShuffle { get; private set; }

    public override void Account(Ending ending, int turn, string difficulty)
    {
        LoopCount++;
        if (ending == Ending.TimedOut) FailedByError++;
        if (ending == Ending.ShuffleFailed) FailedByShuffle++;
        WritePlay(turn);
        Log(difficulty, $"RESULT turn = {turn} / loopRemain = {Loops - LoopCount}", 100f / Stages.Count * (StageIndex + (float)LoopCount / Loops));
        if (LoopCount < Loops) return;
        WriteStage();
        LoopCount = FailedByError = FailedByShuffle = BoosterSpace = 0;
        StageIndex++;
    }

    protected virtual void WritePlay(int turn) { }

    /// <summary>Writes down the results of a stage, after its last game.</summary>
    protected abstract void WriteStage();
}
