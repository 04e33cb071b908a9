using System.Collections;

namespace Varnok;

/// <summary>Rewards that fly to their counters.</summary>
public static partial class TownUtility
{
    /// <summary>The first that is part of a name counts.</summary>
    static readonly (string Word, ItemFlyType Type)[] flyTypesByName =
    [
        ("SeasonCoin", ItemFlyType.SeasonCoin), ("Coin", ItemFlyType.Coin), ("Heart", ItemFlyType.Heart), ("Star", ItemFlyType.Star),
        ("BatteryPack", ItemFlyType.BatteryPack), ("Ticket", ItemFlyType.EventTicket),
        ("Booster", ItemFlyType.Item), ("Item", ItemFlyType.Item), ("Eraser", ItemFlyType.Item),
    ];

    /// <summary>Where an icon flies: to a counter of the bar, or as an item to the town's play button.</summary>
    public enum ItemFlyType { Invalid, Coin, Heart, Star, Item, BatteryPack, EventTicket, SeasonCoin }

    /// <summary>One flying icon. It pops, flies in an arc, lands and shrinks away.</summary>
    public struct ItemFlyData
    {
        public ItemFlyType Type;

        /// <summary>The icon of which a copy flies.</summary>
        public Transform Tr;

        /// <summary>The parent of the copy.</summary>
        public Transform CanvasTr;

        /// <summary>The icon stays in sight while its copy flies.</summary>
        public bool KeepTrVisibleStatus;

        /// <summary>The icon stays hidden afterwards.</summary>
        public bool SkipRestoreTrVisibleStatus;

        /// <summary>How the copy grows in the pop, in the flight and at the landing: 1.1, 1.2 and 0 where none is given.</summary>
        public float[]? ScaleFactors;

        /// <summary>Seconds before the copy is made.</summary>
        public float Delay;

        /// <summary>Seconds between pop and flight.</summary>
        public float FlyDelay;

        /// <summary>Gets the new copy.</summary>
        public Action<Transform>? FuncOnSetup;

        /// <summary>Called after the pop.</summary>
        public Action? FuncOnBegin;

        /// <summary>Called once when the copy is gone, also when it could not fly or was cut off.</summary>
        public Action? FuncOnEnd;
    }

    /// <summary>Flies all icons at once and ends when they have landed and the delay has passed. They fly on when the caller is cancelled.</summary>
    public static IEnumerator ItemFlyChore(List<ItemFlyData> flyDataList, float endDelay = 0)
    {
        var flights = new RewardFlights();
        flights.Setup(flyDataList, endDelay);
        while (flights.IsInitialized) yield return WaitFor.Update();
    }

    public static IEnumerator ItemFlyChore(ItemFlyData flyData, float endDelay = 0) => ItemFlyChore([flyData], endDelay);

    /// <summary>For an icon that has landed: its counter, held back until now, shows the balance again.</summary>
    public static void LetCounterFollow(ItemFlyType type)
    {
        if (type == ItemFlyType.Heart) EntitySystem.Get<HeartStatus>()?.SetTrackMode(isTrackMode: true);
        var landedOn = GetPlayerStatusTypefromItemFlyType(type);
        foreach (var counter in EntitySystem.Enumerable<BalanceStatus>())
            if (counter.StatusType == landedOn)
                counter.SetTrackMode(isTrackMode: true);
    }

    /// <param name="isTypeTest">A name that tells nothing is no mistake.</param>
    public static ItemFlyType GetItemFlyTypeFromName(string trName, bool isTypeTest = false)
    {
        var type = Array.Find(flyTypesByName, entry => trName.Contains(entry.Word, StringComparison.OrdinalIgnoreCase)).Type;
        if (type == ItemFlyType.Invalid && !isTypeTest)
            LogSystem.Warning("TownUtility.GetItemFlyTypeFromName, Type을 유추할 수 없는 이름입니다. name = " + trName);
        return type;
    }

    public static ItemFlyType GetItemFlyTypeFromItemType(ServerItemType itemType) => itemType switch
    {
        ServerItemType.Coin or ServerItemType.CashCoin or ServerItemType.FreeCoin => ItemFlyType.Coin,
        ServerItemType.Heart or ServerItemType.InfiniteHeart => ItemFlyType.Heart,
        >= ServerItemType.BoosterRocketAndButterfly and <= ServerItemType.Eraser => ItemFlyType.Item,
        >= ServerItemType.Scissors and <= ServerItemType.InfiniteBoosterCube => ItemFlyType.Item,
        ServerItemType.EventTicket => ItemFlyType.EventTicket,
        ServerItemType.Star => ItemFlyType.Star,
        ServerItemType.SeasonCoin => ItemFlyType.SeasonCoin,
        _ => ItemFlyType.Invalid,
    };

    public static StatusType GetPlayerStatusTypefromItemFlyType(ItemFlyType itemFlyType) => itemFlyType switch
    {
        ItemFlyType.Coin => StatusType.Coin,
        ItemFlyType.Heart => StatusType.Heart,
        ItemFlyType.Star => StatusType.Star,
        ItemFlyType.BatteryPack => StatusType.BatteryPack,
        ItemFlyType.EventTicket => StatusType.EventTicket,
        ItemFlyType.SeasonCoin => StatusType.SeasonCoin,
        _ => StatusType.None,
    };
}
