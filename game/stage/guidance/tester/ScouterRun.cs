namespace Varnok;

/// <summary>A run of the tester, which chooses the next stage and writes down the results. Each mode has its own class.</summary>
/// <param name="loops">How often each stage is played.</param>
public abstract class ScouterRun(List<ScouterStage> stages, int loops)
{
    public const string LIST_DIR = "Tools/Scouter/", WRITE_DIR = LIST_DIR + "result/";

    const int PROGRESS_LENGTH = 100;

    public enum Ending { Won, Lost, TimedOut, ShuffleFailed }

    /// <summary>The stage to play next; null when the run is over.</summary>
    public ScouterStage? Stage => stages.ElementAtOrDefault(StageIndex);

    /// <summary>Whether the next game begins a series, for which the player's difficulty level is reset.</summary>
    public abstract bool BeginsAnew { get; }

    /// <summary>The number of cells that could take a booster in the last game.</summary>
    public int BoosterSpace { get; set; }

    protected List<ScouterStage> Stages => stages;
    protected int Loops => loops;
    protected int StageIndex { get; set; }
    protected int LoopCount { get; set; }
    protected CSVWriter Writer { get; } = new();

    /// <summary>The current time, for the names of reports.</summary>
    public static string Now => $"{Time.LocalNow:yyyy-MM-ddTHH-mm-ss}";

    /// <summary>Returns the full path. Relative paths begin in the folder of the saved games.</summary>
    public static string Locate(string path) => Path.Combine(Application.PersistentFolder, path);

    /// <summary>Called before each automatic move, with the progress of the stage.</summary>
    public virtual void Note(AutoPlay.CurrentProgress progress) { }

    /// <summary>Counts a game of <see cref="Stage"/> and chooses the next stage.</summary>
    /// <param name="turn">The number of moves that were made; 0 when the game failed.</param>
    /// <param name="difficulty">The difficulty, for the log.</param>
    public abstract void Account(Ending ending, int turn, string difficulty);

    protected void Log(string difficulty, string state, float percent)
    {
        var (check, progress, tierStep) = Stage!.DA.GetValueOrDefault();
        var done = Math.Clamp((int)percent, 0, PROGRESS_LENGTH);
        var bar = Scouter.IsScouterBatchMode() ? $"\n[[{new string('@', done).PadRight(PROGRESS_LENGTH, '_')}]]" : "";
        EngineConsole.Info($"STAGE {Stage.Name}_{difficulty} {state}  DA = {check}|{progress}|{tierStep} {bar}");
    }
}
