using System.Diagnostics;
using System.Text.Json;
using Services;

namespace Workbench;

/// <summary>Tests one account: starts its game again and again, kills it and its server, and keeps the ledger.</summary>
sealed class SoakPlayer(string folder, bool hasLoneServer, Random random, CancellationToken stop)
{
    const int LONGEST_ROUND = 100, OPERATIONS_BETWEEN_LOST_SAVES = 400;

    readonly Ledger ledger = new();
    LoneServer? server;
    string loginKey = "";
    int operations, cuts, kills, serverKills, lostSaves;

    public string Result { get; private set; } = "";

    string GameFolder => Path.Combine(folder, "game");
    string ServerFolder => hasLoneServer ? Path.Combine(folder, "server") : GameFolder;

    /// <summary>Runs the test. False when something was lost or paid twice; <see cref="Result"/> then tells what.</summary>
    public bool Play(int wanted)
    {
        var name = hasLoneServer ? "lone server" : "embedded server";
        try
        {
            using (server = hasLoneServer ? new(ServerFolder) : null) PlayRounds(wanted);
            ledger.Check("the database", ReadDatabase());
        }
        catch (InvalidDataException fault)
        {
            Result = $"{name}, operation {operations}: {fault.Message}";
            return false;
        }
        Result = $"{name}: {operations} operations, {cuts} cuts, {kills} kills of the game and {serverKills} of the server alone, "
            + $"saves deleted {lostSaves} times. Nothing was lost.";
        return true;
    }

    void PlayRounds(int wanted)
    {
        var between = Math.Clamp(wanted / 2, 1, OPERATIONS_BETWEEN_LOST_SAVES);
        for (var nextLoss = between; operations < wanted && !stop.IsCancellationRequested;)
        {
            if (operations >= nextLoss)
            {
                LoseSaves();
                nextLoss = operations + between;
            }
            // Some rounds end during their login, in which reports and copies of saves are exchanged.
            var length = random.Next(5) == 0 ? 0 : 1 + random.Next(Math.Min(LONGEST_ROUND, between));
            Round(new(ServerFolder, random.Next(), operations + 1, wanted, IsQuiet: false), killAt: operations + length);
        }
        QuietRound();
    }

    /// <summary>Deletes the client's saves, as on a new device: all of them have to come back from the server.</summary>
    void LoseSaves()
    {
        QuietRound();
        LocalStorage[] saves = [new BasicStorage(), new CostumeStorage(), new StoryStorage(), new StashStorage(), new SyncStorage()];
        foreach (var save in saves) File.Delete(Path.Combine(GameFolder, save.SavePath));
        ledger.LoseSaves();
        lostSaves++;
    }

    void QuietRound() => Round(new(ServerFolder, Seed: 0, FirstOperation: 0, LastOperation: 0, IsQuiet: true), killAt: int.MaxValue);

    /// <param name="killAt">The operation during which the game is killed. If that is already over, it is killed during its login.</param>
    void Round(SoakRound.Order order, int killAt)
    {
        var killServerAt = hasLoneServer && !order.IsQuiet ? random.Next(operations, killAt + 1) : -1;
        using var game = OwnProcess.Start(["--headless", "--soak-sync", "1", "--data", GameFolder, .. server?.GameArguments ?? []],
            (SoakRound.ORDER_VARIABLE, JsonSerializer.Serialize(order)));
        var (isKilled, hasRested) = (false, false);
        while (game.ReadLine() is { } line)
        {
            // The kill may have cut the last line short.
            if (isKilled && !IsWhole(line)) break;
            var news = JsonSerializer.Deserialize<SoakNews>(line)!;
            Hear(news);
            hasRested |= news.Event == SoakEvent.AtRest;
            if (isKilled || news.Event is not (SoakEvent.Begun or SoakEvent.Connecting)) continue;
            if (operations == killServerAt)
            {
                Pause(news.Event);
                server!.KillAndRestart();
                ledger.Remember("  the server is killed");
                serverKills++;
            }
            if (operations < killAt) continue;
            Pause(news.Event);
            game.Kill();
            isKilled = true;
            kills++;
        }
        var code = game.WaitForExit();
        ledger.End(SoakEvent.Killed);
        ledger.Remember(isKilled ? "the game is killed" : "the game ends");
        if (!isKilled && (code != 0 || !hasRested)) throw new InvalidDataException($"the game ended by itself with code {code}\n{game.Complaints}");
    }

    void Hear(SoakNews news)
    {
        switch (news.Event)
        {
            case SoakEvent.Begun:
                operations++;
                ledger.Begin(news.Operation!);
                break;
            case SoakEvent.Done or SoakEvent.Unsent or SoakEvent.Unanswered or SoakEvent.Refused: ledger.End(news.Event); break;
            case SoakEvent.AtRest:
                ledger.Check("the game", news.Account!);
                loginKey = news.Text;
                break;
            case SoakEvent.Fault: throw new InvalidDataException(news.Text);
            case SoakEvent.Cut:
                cuts++;
                ledger.Remember("  the link is cut");
                break;
        }
    }

    /// <summary>Waits for a random moment of what has just begun. Doesn't sleep, which would be too imprecise to hit a write.</summary>
    void Pause(SoakEvent begun)
    {
        var span = TimeSpan.FromMilliseconds(random.NextDouble() * (begun == SoakEvent.Connecting ? 400 : 10));
        for (var began = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(began) < span;) Thread.Yield();
    }

    static bool IsWhole(string line) => line.EndsWith("\"}", StringComparison.Ordinal);

    Dictionary<string, int> ReadDatabase()
    {
        var account = AccountFile.Read(ServerFolder, loginKey) ?? throw new InvalidDataException("the database lacks the account");
        return SoakChoices.Balances(type => account[type], account.StageNumber);
    }
}
