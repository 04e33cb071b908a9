namespace Workbench;

/// <summary>The table that tells how hard the stages are.</summary>
public static class BalanceSheet
{
    const int FIRST_STAGES = 10, TOLERANCE = 5, FEWEST_MOVES = 1, MOST_MOVES = 200;

    public const string HEAD = """
        # Balance

        Written by `./run --balance DIR` from the tester's reports: the automatic player at "Tier0", without boosters or tools. Wins: plays that needed no more than the moves given. Needed: moves until the goals are reached, in half and in nine of ten plays. A person who plans ahead does better, one in a hurry worse.

        Aim, within five points: stages 1 to 10 above 95 %, then 70 to 90 %, hard stages 40 to 55 %; in the studio 90 % or more (A), 85 to 92 % (B), 78 to 87 % (C). A stage that misses it has the moves that would meet it in the last column. Change `moves` first, and the goals only where the moves would leave 10 to 35.

        | stage | name | moves | plays | wins | needed 50 % | needed 90 % | broke down | moves for the aim |
        |---|---|---|---|---|---|---|---|---|

        """;

    public record Design(string Group, int Number, string Name, int Moves, bool IsHard)
    {
        public string Id => $"{Group}_{Number:000}";
    }

    /// <param name="Needed">The moves that each finished play needed, the fewest first.</param>
    /// <param name="Stuck">The number of plays in which no shuffle brought a possible move.</param>
    public record Report(List<int> Needed, int TimedOut, int Stuck)
    {
        public int Count => Needed.Count + TimedOut + Stuck;

        /// <summary>The percentage of plays that would have won with so many moves.</summary>
        public double WinsWith(int moves) => 100.0 * Needed.Count(needed => needed <= moves) / Count;

        /// <summary>The moves with which so many percent of the plays win; null when too many plays were not finished.</summary>
        public int? NeededBy(int percent) => (Count * percent + 99) / 100 is var plays && plays <= Needed.Count ? Needed[plays - 1] : null;
    }

    public record Row(Design Design, Report Plays)
    {
        /// <summary>The least and the greatest percentage of wins that the stage should have.</summary>
        public (int Least, int Most) Aim => Design switch
        {
            { IsHard: true } => (40, 55),
            { Group: StagePlayInfo.MAIN_GROUP, Number: <= FIRST_STAGES } => (95, 100),
            _ when Design.Group.StartsWith(nameof(StageKind.NonstopA)) => (90, 100),
            _ when Design.Group.StartsWith(nameof(StageKind.NonstopB)) => (85, 92),
            _ when Design.Group.StartsWith(nameof(StageKind.NonstopC)) => (78, 87),
            _ => (70, 90),
        };

        public bool MeetsAim => Miss(Design.Moves) <= TOLERANCE;

        /// <summary>The moves that come nearest to the aim; among equals, those nearest to the stage's own.</summary>
        public int MovesForAim => Enumerable.Range(FEWEST_MOVES, MOST_MOVES).MinBy(moves => (Miss(moves), Math.Abs(moves - Design.Moves)));

        double Miss(int moves) => Math.Max(0, Math.Max(Aim.Least - Plays.WinsWith(moves), Plays.WinsWith(moves) - Aim.Most));
    }

    /// <summary>Reads all designs, the main stages first, then the other groups by name.</summary>
    public static List<Design> ReadDesigns(string folder) =>
    [
        .. from groupFolder in Directory.GetDirectories(folder)
           from file in Directory.GetFiles(groupFolder, "*.txt")
           let design = ReadDesign(file)
           orderby design.Group != StagePlayInfo.MAIN_GROUP, design.Id
           select design
    ];

    public static Report ReadReport(string[] lines)
    {
        var table = lines.Where(line => line.Length > 0).Select(line => line.Split(',')).ToList();
        return new([.. Column(PlainRun.MOVES_COLUMN).Order()], Column(RepeatingRun.ERROR_COLUMN).Sum(), Column(RepeatingRun.SHUFFLE_COLUMN).Sum());

        IEnumerable<int> Column(string name) => Array.IndexOf(table[0], name) is >= 0 and var column
            ? from row in table.Skip(1) where row[column].Length > 0 select int.Parse(row[column])
            : [];
    }

    /// <summary>The lines of a written table, by the id of their stage.</summary>
    public static Dictionary<string, string> ReadLines(string[] sheet) =>
        sheet.Where(line => line.StartsWith("| ", StringComparison.Ordinal)).ToDictionary(line => line.Split(' ')[1], line => line + "\n");

    /// <summary>A stage's line in the table.</summary>
    public static string LineOf(Row row)
    {
        var (design, plays) = row;
        object?[] cells =
        [
            design.Id + (design.IsHard ? " hard" : ""), design.Name, design.Moves, plays.Count, $"{plays.WinsWith(design.Moves):0}%",
            plays.NeededBy(percent: 50), plays.NeededBy(percent: 90), plays.TimedOut + plays.Stuck is > 0 and var broken ? broken : null,
            row.MeetsAim ? null : row.MovesForAim
        ];
        return $"| {string.Join(" | ", cells)} |\n";
    }

    static Design ReadDesign(string file)
    {
        var lines = File.ReadLines(file).Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries)).Where(words => words.Length > 1);
        var head = lines.ToLookup(words => words[0], words => words[1..]);
        return new(Path.GetFileName(Path.GetDirectoryName(file))!, int.Parse(Path.GetFileNameWithoutExtension(file)),
            string.Join(' ', head["name"].FirstOrDefault() ?? []), int.Parse(head["moves"].First()[0]), head["flags"].Any(flags => flags.Contains("hard")));
    }
}
