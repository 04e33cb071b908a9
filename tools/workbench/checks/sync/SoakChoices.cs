/*
 * Builds, for each random action, the SoakOperation with its expected changes and the delegate or
 * chore that makes the game carry it out. The changes are worked out from the account as it stands
 * at the moment of choice, so an action has to run before the next one is chosen. Choices and
 * ReadAccount must use the same entry names, because the ledger compares by name. Attendance must
 * be up to date before a claim is chosen, and StartTimedItems must have run before the minutes in
 * ReadAccount mean anything.
 */
namespace Workbench;

/// <summary>Chooses random actions of a player, and tells what each has to do to the account.</summary>
sealed class SoakChoices(Random random)
{
    const string KEY = "Soak";

    /// <summary>The time from which unlimited items are counted, so far ahead that they never run out.</summary>
    static readonly DateTime timedSince = new(2100, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Price is what the ledger takes off the coins, and also how it tells whether a purchase can
    /// be refused. Piece is the counted item that the purchase adds, or null when it adds none.
    /// </summary>
    static readonly (PurchaseKind Kind, int Price, ServerItemType? Piece)[] goods =
    [
        (PurchaseKind.HeartFull, 900, null),
        (PurchaseKind.MoreTurnLv2, 1200, null),
        (PurchaseKind.MoreTurnLv3, 2000, ServerItemType.Eraser),
        (PurchaseKind.BoosterCube, 900, ServerItemType.BoosterCube),
        (PurchaseKind.BoosterBomb, 1900, ServerItemType.BoosterBomb),
        (PurchaseKind.Hammer, 3800, ServerItemType.Hammer),
    ];

    /// <summary>
    /// SoakOperation.KeptHere takes its names from here, so the ledger forgets these entries when
    /// the saves are deleted. None may also be in ServerItemTypeUtil.Counted: ReadAccount joins
    /// both into one dictionary, which throws on a repeated name.
    /// </summary>
    public static readonly ServerItemType[] Timed =
        [ServerItemType.InfiniteHeart, ServerItemType.InfiniteBoosterRnB, ServerItemType.InfiniteBoosterBomb, ServerItemType.InfiniteBoosterCube];

    /// <summary>The state of the daily rewards, as the server last reported it.</summary>
    public DailyRewardSolid Attendance { get; set; } = new();

    static SyncReportModule Reports => GameSystem.FindModule<SyncReportModule>()!;

    /// <summary>The place of the last claim within the three tables, from 1; 0 before the first claim.</summary>
    int LastClaim => Attendance.LastBasicRewardDayNumber == 0 ? 0 : 7 * (int)Attendance.BasicRewardTable + Attendance.LastBasicRewardDayNumber;

    /// <summary>
    /// SoakPlayer passes the counts of the database through here too, so that the game and the
    /// database are compared under the same names.
    /// </summary>
    public static Dictionary<string, int> Balances(Func<ServerItemType, int> count, int stage) =>
        new(ServerItemTypeUtil.Counted.ToDictionary(type => $"{type}", count)) { [SoakOperation.STAGE] = stage };

    /// <summary>Lets all unlimited items end at the time that they are counted from; to be called after the first login.</summary>
    public static void StartTimedItems()
    {
        // Only earlier ends are moved. An end 30 minutes past timedSince stays and still counts as
        // 30, so a repeated call takes nothing away.
        foreach (var type in Timed)
            if (EndOf(type) < timedSince)
                EndOf(type) = timedSince;
    }

    /// <summary>Reads everything that the choices change from the running game.</summary>
    public Dictionary<string, int> ReadAccount() => new(Balances(SyncResources.GetCount, SyncResources.StageNumber)
        .Concat(Timed.Select(type => KeyValuePair.Create($"{type}", (int)(EndOf(type) - timedSince).TotalMinutes))))
    {
        // The ledger takes an entry that it lacks as 0, so an untouched account must read as 0
        // here. That is why the saves fall back to 0, and why lives are counted as spent ones:
        // full lives give 0.
        [SoakOperation.CLAIM] = LastClaim,
        [SoakOperation.SPENT_LIVES] = Heart.MAX_COUNT - Heart.CurrentState.Count,
        [nameof(PurchaseKind.MoreTurnLv2)] = SyncReportModule.CountPrepaid(PurchaseKind.MoreTurnLv2),
        [nameof(PurchaseKind.MoreTurnLv3)] = SyncReportModule.CountPrepaid(PurchaseKind.MoreTurnLv3),
        ["Stash"] = StashStorage.GetInt(KEY, 0),
        ["Costume"] = CostumeStorage.Mannequins.GetValueOrDefault(KEY)?.PoseFrame ?? 0,
        ["Story"] = int.Parse(StoryStorage.SeenCutscenes.LastOrDefault() ?? "0"),
        ["Characters"] = int.Parse(StoryStorage.CharacterUnlockInfos.GetValueOrDefault(KEY)?[0] ?? "0"),
        ["Props"] = int.Parse(StoryStorage.PropChangeHistory.GetValueOrDefault(KEY)?[0].PropName ?? "0"),
    };

    /// <summary>Chooses a report or a save, which is done as soon as its action returns.</summary>
    public (SoakOperation, Action) ChooseLocal(int number) => random.Next(20) switch
    {
        0 => (new("spend all lives") { Sets = { [SoakOperation.SPENT_LIVES] = Heart.MAX_COUNT } }, () => Heart.Remove_Dev()),
        < 6 => Clear(),
        < 10 => Reward(),
        < 16 => Spend(),
        _ => Save(number),
    };

    /// <summary>Chooses a purchase. The game's own code carries it out, and returns whether it has succeeded.</summary>
    public (SoakOperation, IEnumerator<ChoreReturn<bool>>) ChoosePurchase()
    {
        var (kind, price, piece) = goods[random.Next(goods.Length)];
        var operation = new SoakOperation($"buy {kind}") { Price = price };
        if (piece != null) operation.Adds[$"{piece}"] = 1;
        // When the reply is lost, LATE_REFILL makes the ledger also keep a state in which the next
        // login sets the spent lives to 0 once more, even if lives were spent in between.
        if (kind == PurchaseKind.HeartFull)
        {
            operation.Sets[SoakOperation.SPENT_LIVES] = 0;
            operation.LeavesUnread[SoakOperation.LATE_REFILL] = 1;
        }
        // Extra moves stay on the account as prepaid only if the reply was never read. MoreTurnLv3
        // always costs 2000 coins and adds an Eraser; a lost reply also leaves MoreTurnLv3=1,
        // which ReadAccount finds through CountPrepaid.
        if (kind is PurchaseKind.MoreTurnLv2 or PurchaseKind.MoreTurnLv3) operation.LeavesUnread[$"{kind}"] = 1;
        return (operation, PurchaseHelper.TryPurchaseChore(kind));
    }

    public (SoakOperation, IEnumerator<ChoreReturn<bool>>) ChooseClaim()
    {
        // Claims run from 1 to 21 and then start over: 0 gives 1, 8 gives 9, and 21 gives 1 again.
        var claim = LastClaim % 21 + 1;
        // This reverses LastClaim: claim 9 is table 8 / 7 = 1 and day 8 % 7 + 1 = 2, and 7 * 1 + 2
        // is 9 again. Subtracting 1 first keeps day 7 in its own table.
        var row = GameDB.DailyRewardTable.Find($"{(BasicDailyRewardTable)((claim - 1) / 7)}_{(claim - 1) % 7 + 1}")!;
        (ServerItemType Type, int Count)[] gifts =
        [
            (ServerItemType.Coin, row.FreeCoin), (ServerItemType.Eraser, row.Eraser), (ServerItemType.Scissors, row.Scissors),
            (ServerItemType.Hammer, row.Hammer), (ServerItemType.BoosterRocketAndButterfly, row.RocketAndButterfly),
            (ServerItemType.BoosterBomb, row.Bomb), (ServerItemType.BoosterCube, row.Cube), (ServerItemType.EventTicket, row.EventTicket),
            (ServerItemType.SeasonCoin, row.SeasonCoin), (ServerItemType.InfiniteHeart, row.InfiniteHeart),
            (ServerItemType.InfiniteBoosterRnB, row.InfiniteBoosterRnB), (ServerItemType.InfiniteBoosterBomb, row.InfiniteBoosterBomb),
            (ServerItemType.InfiniteBoosterCube, row.InfiniteBoosterCube),
        ];
        // Unlimited items are added in minutes, the unit in which ReadAccount measures them. Each
        // type may stand only once among the gifts, or ToDictionary throws.
        var operation = new SoakOperation("claim " + row.Id)
        {
            Adds = gifts.Where(gift => gift.Count > 0).ToDictionary(gift => $"{gift.Type}", gift => gift.Count),
            Sets = { [SoakOperation.CLAIM] = claim },
        };
        return (operation, EntitySystem.Get<BasicDailyReward>()!.Claim());
    }

    (SoakOperation, Action) Clear()
    {
        var (isWon, isDifficult, coins) = (random.Next(4) > 0, random.Next(4) == 0, random.Next(1, 1000));
        var info = new StagePlayInfo
        {
            Kind = StageKind.Main,
            StageNumber = SyncResources.StageNumber,
            Specialty = isDifficult ? StageSpecialty.DifficultLevel : default,
        };
        // The braces belong to the win alone. A loss expects no change, although the coins are
        // passed to FinishStage either way. A win of difficult stage 12 with 250 coins expects
        // Star+1, EventTicket+4, Coin+250, SeasonCoin+3 and Stage=13.
        var operation = !isWon ? new SoakOperation("lose") : new("win")
        {
            Adds = { ["Star"] = 1, ["EventTicket"] = isDifficult ? 4 : 2, ["Coin"] = coins, ["SeasonCoin"] = 3 },
            Sets = { [SoakOperation.STAGE] = info.StageNumber + 1 },
        };
        return (operation, () => Reports.FinishStage(info, isWon, isGiveUp: false, objectiveProgress: 1, turnUsed: 1, turnLeft: 1, continueCount: 0,
            coins, seasonCoinRewarded: 3, Heart.CurrentState));
    }

    (SoakOperation, Action) Reward()
    {
        // At least half of the rewards are coins, from 1 to 1999; other items come in amounts from
        // 1 to 8.
        var type = random.Next(2) == 0 ? ServerItemType.Coin : AnyType();
        List<ServerItem> items = [ServerItem.NewStackable(type, random.Next(1, type == ServerItemType.Coin ? 2000 : 9))];
        // All three reports carry the same items, so the expected change doesn't depend on which
        // one is drawn.
        Action[] ways =
        [
            () => Reports.GainStoryReward(KEY, items),
            () => Reports.GainAdReward(KEY, items),
            () => Reports.GainEventReward(KEY, new() { Id = KEY, ServerItems = items }),
        ];
        return (new("reward") { Adds = { [$"{type}"] = items[0].Count } }, ways[random.Next(ways.Length)]);
    }

    (SoakOperation, Action) Spend()
    {
        var type = AnyType();
        // Without this, a balance of 0 would still give a count of 1, as random.Next(0) returns 0.
        if (SyncResources.GetCount(type) < 1) return Reward();
        // Stays between 1 and the balance, with 300 as the limit: a balance of 5 gives 1 to 5.
        var count = 1 + random.Next(Math.Min(SyncResources.GetCount(type), 300));
        List<ServerItem> items = [ServerItem.NewStackable(type, count)];
        // The amount is a negative addition and not a Price, because the ledger uses Price to
        // decide whether an operation can be refused.
        return (new("spend") { Adds = { [$"{type}"] = -count } }, type switch
        {
            ServerItemType.Star => () => Reports.UseStar(count),
            ServerItemType.Coin => () => Reports.BuyCostume(KEY, new() { Gold = count }),
            ServerItemType.EventTicket => () => Reports.BuyCostume(KEY, new() { EventTicket = count }),
            ServerItemType.BoosterBomb => () => Reports.StartStage(new(), items, items, Heart.CurrentState),
            _ => () => Reports.UseItem(items),
        });
    }

    (SoakOperation, Action) Save(int number) => random.Next(3) switch
    {
        0 => (new("save") { Sets = { ["Stash"] = number } }, () => SaveStash(number)),
        1 => (new("save") { Sets = { ["Costume"] = number } }, () => SaveCostumes(number)),
        _ => (new("save") { Sets = { ["Story"] = number, ["Characters"] = number, ["Props"] = number } }, () => SaveStory($"{number}")),
    };

    /// <summary>
    /// Returns a reference, so that StartTimedItems can assign to the stored end itself, wherever
    /// it is kept.
    /// </summary>
    static ref DateTime EndOf(ServerItemType type)
    {
        if (type == ServerItemType.InfiniteHeart) return ref BasicStorage.InfiniteHeartEndTime;
        return ref InfiniteBooster.EndTime(type);
    }

    /// <summary>
    /// Saves at once, since a local choice has to be done when its action returns. The number shows
    /// later which save has survived.
    /// </summary>
    static void SaveStash(int number)
    {
        StashStorage.SetInt(KEY, number);
        StorageModule.SaveNow<StashStorage>();
    }

    static void SaveCostumes(int number)
    {
        CostumeStorage.Mannequins[KEY] = new() { Id = KEY, Rig = KEY, PoseName = KEY, PoseFrame = number };
        StorageModule.SaveNow<CostumeStorage>();
    }

    /// <summary>
    /// The three entries share one storage and one save, so a single operation sets them all.
    /// Cutscenes pile up, and ReadAccount takes the last; the other two are replaced.
    /// </summary>
    static void SaveStory(string number)
    {
        StoryStorage.SeenCutscenes.Add(number);
        StoryStorage.CharacterUnlockInfos[KEY] = [number];
        StoryStorage.PropChangeHistory[KEY] = [new() { PropName = number }];
        StorageModule.SaveNow<StoryStorage>();
    }

    ServerItemType AnyType() => ServerItemTypeUtil.Counted[random.Next(ServerItemTypeUtil.Counted.Count)];
}
