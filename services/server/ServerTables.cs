using Varnok;
using Varnok.Protocol;

namespace Services;

/// <summary>The server's own copy of all that it hands out. It is made before the server's thread starts, and never changed.</summary>
public sealed record ServerTables
{
    public const int FIRST_REWARD_DAYS = 8;
    public const int BASIC_REWARD_DAYS = 7;

    /// <summary>Gives rows that depend on the day and the player, anew each time that the client asks.</summary>
    public delegate IEnumerable<T> Rows<T>(DateTime utcNow, Account account);

    public int MainStageLimit { get; init; }
    public string RepeatStageGroup { get; init; } = "RepeatS01";

    public IReadOnlyDictionary<int, ServerItem[]> FirstDailyRewards { get; init; } = new Dictionary<int, ServerItem[]>();

    public IReadOnlyDictionary<(BasicDailyRewardTable Table, int Day), ServerItem[]> BasicDailyRewards { get; init; } =
        new Dictionary<(BasicDailyRewardTable, int), ServerItem[]>();

    public IReadOnlyList<PayItemRow> PayItems { get; init; } = [];

    /// <summary>By product id, the costumes of which each purchase brings one.</summary>
    public IReadOnlyDictionary<string, string[]> CostumeDraws { get; init; } = new Dictionary<string, string[]>();

    public IReadOnlyList<StageAdjustRow> StageAdjustments { get; init; } = [];
    public IReadOnlyList<StageFixRow> StageFixes { get; init; } = [];
    public Rows<SpecialOfferRow> SpecialOffers { get; init; } = (_, _) => [];
    public Rows<EventInfoRowV2> Events { get; init; } = (_, _) => [];

    /// <summary>The townspeople who can be a player's friends.</summary>
    public IReadOnlyList<Neighbour> Neighbours { get; init; } = [];
    public IReadOnlyList<GameMail> GameMails { get; init; } = [];

    /// <summary>Copies the game's tables; to be called on the main thread, once <see cref="GameDB"/> is loaded.</summary>
    /// <param name="warn">Called for each row that is left out because of a mistake.</param>
    public static ServerTables FromGameDB(Action<string> warn)
    {
        Dictionary<int, ServerItem[]> first = [];
        for (var day = 1; day <= FIRST_REWARD_DAYS; day++)
            if (GameDB.GetFirstDailyRewardItems(day) is { } items)
                first[day] = Copy(items);

        Dictionary<(BasicDailyRewardTable, int), ServerItem[]> basic = [];
        foreach (var table in Enum.GetValues<BasicDailyRewardTable>())
            for (var day = 1; day <= BASIC_REWARD_DAYS; day++)
                if (GameDB.GetBasicDailyRewardItems(table, day) is { } items)
                    basic[(table, day)] = Copy(items);

        var products = ProductTable.Load().Sound((id, problem) => warn($"Product {id}: {problem}"));
        var offers = OfferTable.Load().Sound(products, (id, problem) => warn($"Offer {id}: {problem}"));
        var lastStage = GameDB.StageTable.Rows.Where(row => row.Group == StagePlayInfo.MAIN_GROUP).Select(row => row.StageNumber).DefaultIfEmpty().Max();
        return new ServerTables
        {
            PayItems = products.ConvertAll(row => row.ToPayItem()),
            CostumeDraws = products.Where(row => row.OneCostumeOf.Count > 0).ToDictionary(row => row.ProductId, row => row.OneCostumeOf.ToArray()),
            SpecialOffers = (utcNow, account) => offers.Where(row => row.IsSentOn(utcNow)).Select(row => row.ToSpecialOffer(account.OfferDayZero)),
            MainStageLimit = lastStage,
            Events = (utcNow, account) => EventCalendar.Rows(utcNow, account.StageNumber),
            Neighbours = Neighbour.All,
            GameMails = GameMail.All,
            FirstDailyRewards = first,
            BasicDailyRewards = basic,
        };
    }

    public ServerTables WithEventsOf(string[] types) => this with { Events = (utcNow, account) => Events(utcNow, account).Where(row => types.Contains(row.Type)) };

    static ServerItem[] Copy(EnumDictionary<ServerItemType, ServerItem> items) => [.. items.Values.Select(item => item.Clone())];
}
