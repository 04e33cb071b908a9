namespace Workbench;

/// <summary>What plays can expect of the reports about stages, and of balances.</summary>
static class BookValues
{
    static readonly ReportWatcher watcher = new();

    /// <summary>"note-reports": from here on, "expect reports" knows what the server confirms. May be used once in a run.</summary>
    [PlayStep("note-reports")]
    static PlayAction NoteReports(PlayLine line) => line.Bare(_ => PlayRoutine.Once(() => GameSystem.Dispatcher.RegisterMethods(watcher)));

    /// <summary>What the server was told of stages, in this order, such as "start lost start won".</summary>
    [PlayValue("reports", IsFleeting = true)]
    static string Reports() => string.Join(' ', watcher.Heard.DefaultIfEmpty("none"));

    /// <summary>The coins without those that the noted wins have paid, since these depend on luck.</summary>
    [PlayValue("coin-besides-wins", IsFleeting = true)]
    static int CoinBesidesWins() => SyncResources.Coin - watcher.CoinsWon;

    /// <summary>"even" when server, game and status bar agree and nothing is pending; else the first difference.</summary>
    [PlayValue("books")]
    internal static string Books()
    {
        var inventory = GameSystem.FindModule<InventoryModule>()!;
        if (SyncStorage.Requests.Count > 0) return "waiting for the server";
        if (BasicStorage.ReserveHeartUse) return "a life is set aside";
        if (inventory.Client.StageNumber != inventory.Server.StageNumber) return $"stage {inventory.Server.StageNumber} on the server";
        foreach (var type in Enum.GetValues<ServerItemType>().Where(type => inventory.Client[type] != inventory.Server[type]))
            return $"{inventory.Server[type]} {type} on the server";
        (string Name, int Shown, int Owned)[] counters =
        [
            ("coins", EntitySystem.Get<CoinStatus>()!.CoinValue, SyncResources.Coin),
            ("stars", EntitySystem.Get<StarStatus>()!.Star, SyncResources.Star),
            ("tickets", EntitySystem.Get<EventTicketStatus>()!.EventTicketValue, SyncResources.EventTicket),
        ];
        return counters.Where(counter => counter.Shown != counter.Owned).Select(counter => $"{counter.Shown} {counter.Name} shown").FirstOrDefault("even");
    }

    sealed class ReportWatcher
    {
        public List<string> Heard { get; } = [];
        public int CoinsWon { get; set; }

        [ReplyHandler] void Handler(StageStartedReqV3 reply) => Heard.Add("start");

        [ReplyHandler]
        void Handler(StagePlayResultReqV3 reply)
        {
            Heard.Add(reply.IsCleared ? "won" : reply.IsGiveUp ? "given-up" : "lost");
            CoinsWon += reply.CoinRewarded;
        }
    }
}
