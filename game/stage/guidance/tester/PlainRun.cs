/*
 * Gathers figures while a game runs and turns them into one table row per game and one CSV file
 * per stage. Note fills the two dictionaries, WritePlay turns them into a row when the game is
 * counted, and WriteStage saves the table and prepares the next. Cells match columns by position
 * alone, so PrepareTable and WritePlay must keep the same order.
 */
namespace Varnok;

/// <summary>Writes a report for each stage: how many moves each game needed, and the progress of its goals.</summary>
public class PlainRun : RepeatingRun
{
    public const string MOVES_COLUMN = "달성도 100%";

    static readonly int[] ACHIEVE_PERCENT = [80, 60, 40, 20];

    /// <summary>The moves at which the progress is written down. X is the number of moves that the stage gives.</summary>
    static readonly string[] turnColumns = ["5턴", "10턴", "X-10턴", "X-5턴", "X턴"];

    // For the current game.
    readonly Dictionary<int, int> turnOfPercent = [];
    readonly Dictionary<string, float> progressAtTurn = [];

    public PlainRun(List<ScouterStage> stages, int loops) : base(stages, loops) => PrepareTable();

    public override void Note(AutoPlay.CurrentProgress progress)
    {
        // TryAdd keeps the first turn above a threshold: a jump from 35% to 65% at turn 7 sets
        // both 60 and 40 to 7.
        foreach (var percent in ACHIEVE_PERCENT)
            if (progress.Progress > percent / 100f)
                turnOfPercent.TryAdd(percent, progress.Turn);
        // The first matching arm wins, so with 20 moves turn 10 counts as 10턴. WritePlay looks
        // these names up through turnColumns, so both must agree.
        var column = (progress.Turn, Left: progress.MaxActionCount - progress.Turn) switch
        {
            (10, _) => "10턴",
            (5, _) => "5턴",
            (_, 5) => "X-5턴",
            (_, 10) => "X-10턴",
            (_, 0) => "X턴",
            _ => null
        };
        if (column != null) progressAtTurn.TryAdd(column, progress.Progress);
    }

    protected override void WritePlay(int turn)
    {
        // A failed game has turn 0 and gets no row. A threshold that Note never saw passed gets
        // the game's final turn.
        if (turn != 0)
            Writer.AddSet(
            [
                $"{LoopCount}", $"{turn}", .. ACHIEVE_PERCENT.Select(percent => $"{turnOfPercent.GetValueOrDefault(percent, turn)}"), "",
                .. turnColumns.Select(column => progressAtTurn.TryGetValue(column, out var progress) ? $"{progress * 100:0.00}%" : "100%")
            ]);
        // Failed games are cleared too, or TryAdd would keep their values in the next game.
        turnOfPercent.Clear();
        progressAtTurn.Clear();
    }

    protected override void WriteStage()
    {
        AddFailures(ERROR_COLUMN, FailedByError);
        AddFailures(SHUFFLE_COLUMN, FailedByShuffle);
        var stage = Stage!;
        var (check, progress, tierStep) = stage.DA.GetValueOrDefault();
        var conditions = $"{stage.Difficulty}_[DA]{check}#{progress}#{tierStep}_[B]{Plain(stage.Booster)}_[P]{Plain(stage.Powerup)}";
        Writer.Write(Locate($"{WRITE_DIR}{Path.GetFileNameWithoutExtension(stage.Name)}_{conditions}_{Now}.csv"));
        PrepareTable();

        static string Plain(string value) => value.Length == 0 ? "0" : value.Replace('/', '-');
    }

    void PrepareTable()
    {
        Writer.CleanUp();
        string[] columns = ["순번", MOVES_COLUMN, .. ACHIEVE_PERCENT.Select(percent => $"달성도 {percent}%"), "", .. turnColumns];
        foreach (var column in columns) Writer.AddLine(column);
    }

    void AddFailures(string column, int count)
    {
        // The new column holds a single value; Write pads it to the table's length.
        if (count == 0) return;
        Writer.AddLine(column);
        Writer.AddValue(column, $"{count}");
    }
}
