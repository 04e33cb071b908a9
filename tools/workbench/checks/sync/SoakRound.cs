using System.Diagnostics;
using System.Text.Json;
using Services;

namespace Workbench;

/// <summary>One run of the real game in a process of its own. It reports what it does as lines of <see cref="SoakNews"/>.</summary>
sealed class SoakRound(EngineHost host, Relay relay, Random random, TextWriter news)
{
    /// <summary>The environment variable that hands the <see cref="Order"/> to the process of a round.</summary>
    public const string ORDER_VARIABLE = "TESSALY_SOAK_ROUND";

    /// <summary>The length of a frame in seconds. It is short, since the game keeps to real time while it waits for a reply.</summary>
    const float FRAME = 0.002f;

    /// <summary>The length of a frame while a dialog closes. It is longer, as no reply is awaited then.</summary>
    const float DIALOG_FRAME = 0.05f;

    /// <summary>How many bytes a login and an operation exchange at most, to break the connection within them.</summary>
    const int BYTES_OF_A_LOGIN = 2500, BYTES_OF_AN_OPERATION = 200;

    static readonly TimeSpan patience = TimeSpan.FromSeconds(90);

    readonly SoakChoices choices = new(random);

    /// <summary>How the current purchase or claim has ended, as the server's reply tells.</summary>
    SoakEvent ending;

    /// <param name="ServerFolder">Where the server keeps the accounts.</param>
    /// <param name="IsQuiet">Whether the round only logs in, without trouble, to compare the saves with the server's copies.</param>
    public sealed record Order(string ServerFolder, int Seed, int FirstOperation, int LastOperation, bool IsQuiet);

    /// <summary>What this process has to do; null in the process that runs the test.</summary>
    public static Order? Ordered => Environment.GetEnvironmentVariable(ORDER_VARIABLE) is { } text ? JsonSerializer.Deserialize<Order>(text) : null;

    static ServerModule Server => GameSystem.FindModule<ServerModule>()!;
    static bool IsAtRest => Server.IsOpened && SyncStorage.Requests.Count == 0;

    public static int Run(Order order, HostOptions options)
    {
        var news = Console.Out;
        Console.SetOut(TextWriter.Null);
        Console.SetError(TextWriter.Null);
        return Launch.AloneOnSaves(options, host =>
        {
            using var relay = new Relay();
            var round = new SoakRound(host, relay, new(order.Seed), news);
            round.Start(order.IsQuiet);
            if (order.IsQuiet) round.CompareSolids();
            else
                for (var number = order.FirstOperation; number <= order.LastOperation; number++)
                    round.Operate(number, order.ServerFolder);
            return 0;
        });
    }

    void Start(bool isQuiet)
    {
        EngineConsole.Printed += (kind, text) =>
        {
            if (kind == LineKind.Exception || (isQuiet && kind != LineKind.Log)) Tell(new(SoakEvent.Fault, Text: text));
        };
        relay.WasCut += () => Tell(new(SoakEvent.Cut));
        if (!isQuiet && random.Next(2) == 0) relay.CutAfter(random.Next(BYTES_OF_A_LOGIN));
        host.LoadFirstScene("Main");
        Until(() => GameSystem.FindModule<TSEModule>() is { Cipher: not null }, "the game has no server");
        GameSystem.Dispatcher.RegisterMethods(this);
        relay.Interpose();
        Until(() => !Server.IsClosed, "no login begins", frame: 1f / 60);
        Tell(new(SoakEvent.Connecting));
        LogIn();
        SoakChoices.StartTimedItems();
        TellAccount();
    }

    void Operate(int number, string serverFolder)
    {
        if (random.Next(6) == 0) relay.CutAfter(random.Next(BYTES_OF_AN_OPERATION));
        if (random.Next(20) == 0) relay.ReplyDelay = TimeSpan.FromMilliseconds(random.Next(3) == 0 ? random.Next(30) : 0);
        if (Server.IsClosed && random.Next(8) == 0) LogIn();

        var choice = random.Next(10);
        if (choice == 0) Ask(choices.ChoosePurchase());
        else if (choice == 1)
        {
            Await(Chore.Execute(ConnectionModule.AssureLogin));
            // Without a login, nobody knows which day is next.
            if (Server.IsOpened)
            {
                // As if the last claim were long ago, since all rounds are played on one day.
                AccountFile.Prepare(serverFolder, GameSystem.FindModule<LuskModule>()!.Qosn, token: "", Time.UtcNow,
                    account => account.Attendance.LastBasicRewardTimestamp = default);
                Ask(choices.ChooseClaim());
            }
        }
        else
        {
            var (operation, act) = choices.ChooseLocal(number);
            Tell(new(SoakEvent.Begun, operation));
            act();
            StorageModule.FinishSaves();
            Tell(new(SoakEvent.Done));
        }

        // Usually the next operation begins while this one is still being sent.
        for (var frames = random.Next(4); frames > 0; frames--) host.Step(FRAME);
        if (random.Next(10) == 0) Until(() => IsAtRest || Server.IsClosed, "the journal stays");
        if (IsAtRest) TellAccount();
    }

    void Ask((SoakOperation Operation, IEnumerator<ChoreReturn<bool>> Flow) choice)
    {
        Tell(new(SoakEvent.Begun, choice.Operation));
        ending = SoakEvent.Unsent;
        var result = ChoreReturn.Call(choice.Flow);
        var flow = Chore.Execute(result);
        Until(() => !flow.IsExecuting || DialogModule.FocusedDialog != null, $"'{choice.Operation}' gets no answer");
        Tell(new(ending));
        Until(() =>
        {
            DialogModule.FocusedDialog?.Close();
            return !flow.IsExecuting;
        }, $"'{choice.Operation}' does not end", frame: DIALOG_FRAME);
        if (result.Value != (ending == SoakEvent.Done)) Tell(new(SoakEvent.Fault, Text: $"'{choice.Operation}' was {ending}, but says {result.Value}"));
        Until(() => !GameSystem.FindModule<InputBlockModule>()!.IsBlocked, $"the input stays blocked after '{choice.Operation}'");
    }

    void LogIn() => Until(() =>
    {
        Server.Open();
        return Server.IsOpened;
    }, "no login succeeds");

    void CompareSolids()
    {
        Compare(new DownloadStorySolidReq(), SavedSolids.ReadStory(), SavedSolids.AreSame);
        Compare(new DownloadStoryCharacterSolidReq(), SavedSolids.ReadStoryCharacter(), SavedSolids.AreSame);
        Compare(new DownloadStoryPropSolidReq(), SavedSolids.ReadStoryProp(), SavedSolids.AreSame);
        Compare(new DownloadCostumeSolidReq(), SavedSolids.ReadCostume(), SavedSolids.AreSame);
        Compare(new DownloadStashSolidReq(), SavedSolids.ReadStash(), SavedSolids.AreSame);
        if (!IsAtRest) Tell(new(SoakEvent.Fault, Text: "the journal is not empty after a quiet login"));
    }

    /// <summary>Compares a save with the server's copy. Both must be the same, unless the save was never written.</summary>
    void Compare<T>(DownloadSolidReq<T> download, T saved, Func<T, T, bool> areSame) where T : DataSolid, new()
    {
        var reply = WaitFor.Reply(download);
        Until(() => reply.IsTriggered, "a download gets no answer");
        if (download.Solid is { Timestamp.Ticks: > 0 } solid && !areSame(solid, saved))
            Tell(new(SoakEvent.Fault, Text: $"the server's {typeof(T).Name} is not what is saved"));
    }

    void TellAccount()
    {
        var inventory = GameSystem.FindModule<InventoryModule>()!;
        if (inventory.Server.StageNumber != inventory.Client.StageNumber || ServerItemTypeUtil.Counted.Any(type => inventory.Server[type] != inventory.Client[type]))
            Tell(new(SoakEvent.Fault, Text: "client copy and server copy differ although the journal is empty"));
        Tell(new(SoakEvent.AtRest, Account: choices.ReadAccount(), Text: GameSystem.FindModule<LuskModule>()!.Qosn));
    }

    void Await(Chore chore) => Until(() => !chore.IsExecuting, "the login is never assured");

    void Until(Func<bool> condition, string complaint, float frame = FRAME)
    {
        for (var began = Stopwatch.GetTimestamp(); !condition(); host.Step(frame))
        {
            if (Stopwatch.GetElapsedTime(began) < patience && !host.HasEnded) continue;
            Tell(new(SoakEvent.Fault, Text: complaint));
            Environment.Exit(1);
        }
    }

    /// <summary>Writes a line of news. Any thread may call it.</summary>
    void Tell(SoakNews line) => news.WriteLine(JsonSerializer.Serialize(line));

    void NoteEnding(SuccessRequestBase reply) =>
        ending = reply.Success ? SoakEvent.Done : reply.ChannelClosed ? SoakEvent.Unanswered : SoakEvent.Refused;

    [ReplyHandler] void Handler(PurchaseReq reply) => NoteEnding(reply);

    [ReplyHandler]
    void Handler(BasicDailyRewardReq reply)
    {
        NoteEnding(reply);
        if (reply.Success) choices.Attendance = reply.Solid!;
    }

    [ReplyHandler]
    void Handler(SyncReqV3 reply)
    {
        if (reply.Success) choices.Attendance = reply.DailyRewardSolid!;
    }
}
