namespace Varnok;

/// <summary>A run of the tester: which stage is played next, and what is written down of each play. Each mode is one kind.</summary>
/// <param name="loops">How often each stage is played.</param>
public abstract class ScouterRun(List<ScouterStage> stages, int loops)
{
    public const string LIST_DIR = "Tools/Scouter/", WRITE_DIR = LIST_DIR + "result/";

    const int PROGRESS_LENGTH = 100;

    /// <summary>How a play has ended.</summary>
    public enum Ending { Won, Lost, TimedOut, ShuffleFailed }

    /// <summary>None when the run is over.</summary>
    public ScouterStage? Stage => stages.ElementAtOrDefault(StageIndex);

    /// <summary>The next play is the first of a row of plays that goes by one difficulty level.</summary>
    public abstract bool BeginsAnew { get; }

    /// <summary>Cells that could take a booster in the last play.</summary>
    public int BoosterSpace { get; set; }

    protected List<ScouterStage> Stages => stages;
    protected int Loops => loops;
    protected int StageIndex { get; set; }
    protected int LoopCount { get; set; }
    protected CSVWriter Writer { get; } = new();

    /// <summary>For the names of reports.</summary>
    public static string Now => $"{Time.LocalNow:yyyy-MM-ddTHH-mm-ss}";

    /// <summary>Relative paths begin in the folder of the saves.</summary>
    public static string Locate(string path) => Path.Combine(Application.PersistentFolder, path);

    /// <summary>The automatic player is about to move.</summary>
    public virtual void Note(AutoPlay.CurrentProgress progress) { }

    /// <summary>Counts a play of <see cref="Stage"/> and goes on.</summary>
    /// <param name="turn">The moves that it took; 0 when it broke down.</param>
    /// <param name="difficulty">For the log.</param>
    public abstract void Account(Ending ending, int turn, string difficulty);

    protected void Log(string difficulty, string state, float percent)
    {
        var (check, progress, tierStep) = Stage!.DA.GetValueOrDefault();
        var done = Math.Clamp((int)percent, 0, PROGRESS_LENGTH);
        var bar = Scouter.IsScouterBatchMode() ? $"\n[[{new string('@', done).PadRight(PROGRESS_LENGTH, '_')}]]" : "";
        EngineConsole.Info($"STAGE {Stage.Name}_{difficulty} {state}  DA = {check}|{progress}|{tierStep} {bar}");
    }
}
