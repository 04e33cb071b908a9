/*
 * Turns the words of the command line into a run that is ready to start. Read picks the mode:
 * ReadPlain takes one stage or a list file, while ReadIterator collects stages from a list, a
 * search or a number range and then picks the kind of run. Both build stages through Describe,
 * mostly after Check has proved that the stage can be loaded. Bad numbers and unknown difficulties
 * fall back to defaults, whereas unusable stages, lists and loop counts stop the launch.
 */
namespace Varnok;

/// <summary>Reads the tester's options. A wrong one throws an <see cref="ArgumentException"/> with a message for the user.</summary>
public class ScouterCommandLine(string[] words)
{
    const string DEFAULT_TIER = "Tier0";
    const int MOST_TIER_STEPS = 4;

    bool UsesIds => IsOn("-useStageId");
    /// <summary>
    /// A missing or unreadable count becomes 0, which each mode rejects.
    /// </summary>
    int Loops => Number(Value("-loop"));

    /// <summary>Whether the command line asks for a run of the tester instead of the game.</summary>
    public static bool AsksForRun(string[] words) => words.Contains("-scouter") && words.Contains("-batchmode");

    public ScouterRun Read() => words.Contains("-iteratorMode") ? ReadIterator() : ReadPlain();

    static int Number(string? text) => int.TryParse(text, out var number) ? number : 0;

    /// <summary>
    /// Case is ignored and the table's own spelling is returned; a missing or unknown name gives
    /// the default tier.
    /// </summary>
    static string ValidDifficulty(string? name) => Scouter.ORIGINAL_DIFFICULTY.Equals(name, StringComparison.OrdinalIgnoreCase)
        ? Scouter.ORIGINAL_DIFFICULTY
        : GameDB.DifficultyTable.Rows.Find(row => row.Id.Equals(name, StringComparison.OrdinalIgnoreCase))?.Id ?? DEFAULT_TIER;

    /// <summary>Returns the fields of each line in a list; empty when the file doesn't exist.</summary>
    static List<string[]> ReadList(string name) => ScouterRun.Locate(ScouterRun.LIST_DIR + name) is var path && File.Exists(path)
        ? [.. File.ReadLines(path).Where(line => !string.IsNullOrWhiteSpace(line)).Select(line => line.Split(',', StringSplitOptions.TrimEntries))]
        : [];

    /// <param name="fields">Difficulty, three numbers for help, boosters and bombs, in this order; missing ones get default values.</param>
    static ScouterStage Describe(string name, bool isId, string?[] fields) => new(name, isId, ValidDifficulty(fields.ElementAtOrDefault(0)))
    {
        // The help is set even when the fields are missing, so a stage without them plays with
        // zeros instead of keeping the current settings.
        DA = new(Clamp(fields.ElementAtOrDefault(1), 100), Clamp(fields.ElementAtOrDefault(2), 100), Clamp(fields.ElementAtOrDefault(3), MOST_TIER_STEPS)),
        Booster = fields.ElementAtOrDefault(4) ?? "",
        Powerup = fields.ElementAtOrDefault(5) ?? "",
    };

    /// <summary>
    /// With a limit of 100, "250" gives 100, while "-3" and "abc" give 0.
    /// </summary>
    static int Clamp(string? text, int most) => Math.Clamp(Number(text), 0, most);

    /// <summary>
    /// The value is whatever word follows the first exact match of the name, even another option.
    /// It is null when the name is absent or is the last word.
    /// </summary>
    string? Value(string name) => Array.IndexOf(words, name) is >= 0 and var index ? words.ElementAtOrDefault(index + 1) : null;
    bool IsOn(string name) => Value(name) == "1";

    /// <summary>
    /// The order must match the indexes that Describe reads, which is also the order of the fields
    /// after the name in a list file.
    /// </summary>
    string?[] CommonFields() => Array.ConvertAll(["-difficulty", "-daCheck", "-daProgress", "-daTierStep", "-booster", "-powerup"], Value);

    /// <summary>
    /// Loads the stage once before the run, so that a broken one stops the launch and not a run
    /// under way. An id is translated to its file only for this test; the stage keeps the id as its
    /// name.
    /// </summary>
    ScouterStage Check(string name, string?[] fields, bool mayBeOnDisk)
    {
        if (UsesIds && !GameDB.StageTable.Contains(name)) throw new ArgumentException($"Launch Scouter Failed stageId is invalid={name}");
        var file = UsesIds ? GameDB.StageTable.Find(name)!.File : name;
        // A file on the disk wins over a resource of the same name, but only where the caller
        // allows it and names aren't ids.
        var isOnDisk = mayBeOnDisk && !UsesIds && File.Exists(StageFile.PathOf(file));
        if (!(isOnDisk || StageFile.Exists(file)) || StageFile.Load(file, noDetail: false, isOnDisk) == null)
            throw new ArgumentException($"Launch Scouter Iterator Failed stageName={name}");
        return Describe(name, UsesIds, fields) with { IsOnDisk = isOnDisk };
    }

    PlainRun ReadPlain()
    {
        var (name, list, loop) = (Value("-stageName"), Value("-stageList"), Value("-loop"));
        EngineConsole.Info($">>>>> RUN SCOUTER >>>>> stageName={name} / stageList={list} / loop={loop}");
        // A single stage takes precedence when a list is given too.
        if (name != null && loop != null)
        {
            var stage = Check(name, CommonFields(), mayBeOnDisk: true);
            return Loops > 0 ? new([stage], Loops) : throw new ArgumentException($"Launch Scouter Failed stageName={name} / count={loop}");
        }
        if (list == null || loop == null) throw new ArgumentException($"Launch Scouter Failed stageName={name} / stageList={list} / count={loop}");
        // Each line brings its own settings: "A,original,50,120" plays A at the original
        // difficulty with help of 50, 100 and 0. The options for boosters and help on the command
        // line aren't used here.
        var stages = ReadStageList(list).ConvertAll(fields => Check(fields[0], fields[1..], mayBeOnDisk: true));

        // The original difficulty on the command line replaces those in the list.
        if (ValidDifficulty(Value("-difficulty")) == Scouter.ORIGINAL_DIFFICULTY)
            stages = stages.ConvertAll(stage => stage with { Difficulty = Scouter.ORIGINAL_DIFFICULTY });
        return new(stages, Loops);
    }

    /// <summary>
    /// A missing file and one with only blank lines both read as an empty list, and both are
    /// refused.
    /// </summary>
    List<string[]> ReadStageList(string list) => Loops > 0 && ReadList(list) is [_, ..] lines
        ? lines
        : throw new ArgumentException($"Launch Scouter Failed stageList={list} / count={Loops}");

    ScouterRun ReadIterator()
    {
        List<ScouterStage> stages = [];
        string? name = null;
        // A list excludes the other two sources. Those can be combined: their stages are then
        // played in one run, and the report is named after the number range.
        if (IsOn("-iterateUseStageList")) name = AddListed(stages);
        else
        {
            if (IsOn("-iterateWildcard")) name = AddMatching(stages);
            if (IsOn("-iterateFormatMode")) name = AddNumbered(stages);
        }
        if (name == null) throw new ArgumentException("Launch Scouter Iterator Mode Not Selected");
        // Reached when a search matches nothing or the range runs backwards.
        if (stages.Count == 0) throw new ArgumentException("No Matching Stages");
        var resultFile = Value("-iterateResultFile") ?? $"{ScouterRun.WRITE_DIR}ITERATOR#{name}#loop_{Loops}#{ScouterRun.Now}";
        return IsOn("-iterateOneByOne")
            ? new OneByOneRun(stages, Loops, resultFile, Number(Value("-iterateMaxTryCount")))
            : new IteratorRun(stages, Loops, resultFile);
    }

    // Each of these three methods adds stages, and returns its part of the report's name.

    string AddListed(List<ScouterStage> stages)
    {
        if (Value("-iterateStageList") is not { Length: > 0 } list) throw new ArgumentException("Launch Scouter StageList Need StageList Name");
        // Only the name is taken from each line; the settings come from the command line and are
        // the same for all stages.
        stages.AddRange(ReadStageList(list).Select(fields => Check(fields[0], CommonFields(), mayBeOnDisk: false)));
        EngineConsole.Info($">>>>> RUN SCOUTER ITERATOR STAGELIST >>>>> LISTFILE={list} / loop={Loops}");
        return "LIST";
    }

    string AddMatching(List<ScouterStage> stages)
    {
        if (Loops < 1 || Value("-iterateWildCardParameter") is not { Length: > 0 } key)
            throw new ArgumentException("Launch Scouter Wildcard Iterator StageList Name");
        if (!UsesIds) EngineConsole.Warning("WILDCARD MUST USE WITH STAGE ID");
        EngineConsole.Info($">>>>> RUN SCOUTER ITERATOR WILDCARD >>>>> KEY={key} / loop={Loops}");
        // The key may stand anywhere in the id, so 12 also finds 112. The rows are ids whatever
        // -useStageId says, hence the fixed isId, and they skip Check.
        stages.AddRange(from row in GameDB.StageTable.Rows where row.Id.Contains(key) select Describe(row.Id, isId: true, CommonFields()));
        return key + "_WILDCARD";
    }

    string AddNumbered(List<ScouterStage> stages)
    {
        var (prefix, format, fromText, toText) = (Value("-iteratePrefix"), Value("-iterateNumberFormat"), Value("-iterateFrom"), Value("-iterateTo"));
        var mistake = $"Launch Scouter Iterator Failed prefix={prefix} / numberFormat={format} / from={fromText} / to={toText} / loop={Loops}";
        if (Loops < 1 || prefix == null || format == null || !int.TryParse(fromText, out var from) || !int.TryParse(toText, out var to))
            throw new ArgumentException(mistake);
        EngineConsole.Info($">>>>> RUN SCOUTER ITERATOR >>>>> from={from} / to={to} / loop={Loops}");
        try
        {
            // Both ends are included: prefix "stage_{0}", format "000" and 9 to 11 give stage_009,
            // stage_010 and stage_011.
            for (var number = from; number <= to; number++) stages.Add(Check(string.Format(prefix, number.ToString(format)), CommonFields(), mayBeOnDisk: false));
        }
        catch (FormatException)
        {
            // A malformed prefix or number format must surface as an ArgumentException, the only
            // kind that Scouter reports when it launches.
            throw new ArgumentException(mistake);
        }
        return $"{prefix}_{from}_to_{to}";
    }
}
