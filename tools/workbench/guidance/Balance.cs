using System.Diagnostics;

namespace Workbench;

/// <summary>
/// Lets the tester play the designs in tools/stages, and writes balance.md there from its reports. The reports stay in their folder,
/// so a design is only played once, and another number of moves needs no new plays. With "--again", only the named designs are played;
/// those without a report keep their line in balance.md.
/// </summary>
[Command("--balance DIR [--designs DIR] [--plays N] [--jobs N] [--again IDS]", "plays the stages that have no report in DIR, or only those of --again, and writes balance.md")]
public static class Balance
{
    public static int Run(Arguments arguments)
    {
        var (folder, designFolder) = (arguments.MakeFolder("--balance"), arguments.Value("--designs") ?? "tools/stages");
        if (!Directory.Exists(designFolder)) throw new UsageException($"There are no designs in {designFolder}");
        var designs = BalanceSheet.ReadDesigns(designFolder);
        var again = arguments.Value("--again")?.Split(',') ?? [];
        if (again.Except(designs.Select(design => design.Id)).FirstOrDefault() is { } unknown) throw new UsageException($"There is no design {unknown}");

        var sheet = Path.Combine(designFolder, "balance.md");
        var lines = BalanceSheet.ReadLines(again.Length > 0 && File.Exists(sheet) ? File.ReadAllLines(sheet) : []);
        var due = designs.Select(design => design.Id)
            .Where(id => again.Contains(id) || FindReport(folder, id) == null && !lines.ContainsKey(id)).ToList();
        var jobs = arguments.Count("--jobs", otherwise: Environment.ProcessorCount);
        var testers = due.Index().GroupBy(stage => stage.Index % jobs, stage => stage.Item)
            .Select(share => StartTester(Path.Combine(folder, $"{share.Key + 1}"), share, arguments.Count("--plays", otherwise: 200))).ToList();
        testers.ForEach(tester => tester.WaitForExit());
        if (testers.Exists(tester => tester.ExitCode != 0)) return 1;

        var rows = new List<BalanceSheet.Row>();
        foreach (var design in designs)
            if (FindReport(folder, design.Id) is { } report)
                rows.Add(new(design, BalanceSheet.ReadReport(File.ReadAllLines(report))));
        foreach (var row in rows) lines[row.Design.Id] = BalanceSheet.LineOf(row);
        File.WriteAllText(sheet, BalanceSheet.HEAD + string.Concat(designs.Select(design => lines[design.Id])));
        foreach (var id in again) Console.Write(lines[id]);
        var brokenDown = rows.Sum(row => row.Plays.TimedOut);
        Console.WriteLine($"{due.Count} stages played; {rows.Count(row => !row.MeetsAim)} of {rows.Count} miss their aim; {brokenDown} plays timed out");
        return brokenDown == 0 ? 0 : 1;
    }

    /// <summary>The newest report of a stage; null when there is none.</summary>
    static string? FindReport(string folder, string id) =>
        Directory.Exists(folder) ? Directory.EnumerateFiles(folder, id + "_Tier0_*.csv", SearchOption.AllDirectories).MaxBy(File.GetLastWriteTimeUtc) : null;

    static Process StartTester(string folder, IEnumerable<string> stages, int plays)
    {
        var lists = Directory.CreateDirectory(Path.Combine(folder, ScouterRun.LIST_DIR));
        File.WriteAllLines(Path.Combine(lists.FullName, "stages.txt"), stages);
        return Process.Start(Environment.ProcessPath!,
            ["--headless", "--data", folder, "-scouter", "-batchmode", "-useStageId", "1", "-stageList", "stages.txt", "-loop", $"{plays}"]);
    }
}
