namespace Workbench;

/// <summary>
/// Tests that an account loses nothing and is paid nothing twice. Two players run side by side, one with the server inside the game and one
/// with a separate server. Each starts the real game again and again on one data folder, while connections break, replies are delayed and
/// processes are killed. The seed decides on the choices, but not on the moments at which trouble comes.
/// </summary>
[Command("--soak-sync OPERATIONS", "reports, buys and saves while links are cut and processes killed, and checks the account", Brief = "20")]
static class SoakSync
{
    public static int Run(Arguments arguments)
    {
        if (SoakRound.Ordered is { } order) return SoakRound.Run(order, Launch.HeadlessOptions(arguments));

        var operations = arguments.Count("--soak-sync", otherwise: 0);
        var seed = (int)(arguments.ToHostOptions().Seed ?? 1);
        var folder = arguments.Value("--data") ?? ScratchFolder.Create();
        if (Directory.Exists(folder) && Directory.EnumerateFileSystemEntries(folder).Any())
            throw new UsageException("--soak-sync wants an empty folder for --data");

        using var stop = new CancellationTokenSource();
        SoakPlayer[] players =
        [
            new(Path.Combine(folder, "embedded"), hasLoneServer: false, Chance.FromSeed(2 * seed), stop.Token),
            new(Path.Combine(folder, "alone"), hasLoneServer: true, Chance.FromSeed(2 * seed + 1), stop.Token),
        ];
        Parallel.ForEach(players, player =>
        {
            if (!player.Play((operations + 1) / 2)) stop.Cancel();
        });
        foreach (var player in players) Console.WriteLine(player.Result);
        return stop.IsCancellationRequested ? 1 : 0;
    }
}
