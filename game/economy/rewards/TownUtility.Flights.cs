using System.Collections;

namespace Varnok;

// The part that lets rewards fly to their counters.
public static partial class TownUtility
{
    /// <summary>The type of flight for words in an icon's name. The first word that the name contains counts.</summary>
    static readonly (string Word, ItemFlyType Type)[] flyTypesByName =
    [
        ("SeasonCoin", ItemFlyType.SeasonCoin), ("Coin", ItemFlyType.Coin), ("Heart", ItemFlyType.Heart), ("Star", ItemFlyType.Star),
        ("BatteryPack", ItemFlyType.BatteryPack), ("Ticket", ItemFlyType.EventTicket),
        ("Booster", ItemFlyType.Item), ("Item", ItemFlyType.Item), ("Eraser", ItemFlyType.Item),
    ];

    /// <summary>Where an icon flies: to a counter of the status bar or, for items, to the town's play button.</summary>
    public enum ItemFlyType { Invalid, Coin, Heart, Star, Item, BatteryPack, EventTicket, SeasonCoin }

    /// <summary>An icon that flies to its counter. It pops, flies in an arc, lands and shrinks away.</summary>
    public struct ItemFlyData
    {
        public ItemFlyType Type;

        /// <summary>The icon, of which a copy flies.</summary>
        public Transform Tr;

        /// <summary>The parent of the copy.</summary>
        public Transform CanvasTr;

        /// <summary>Whether the icon stays visible while its copy flies.</summary>
        public bool KeepTrVisibleStatus;

        /// <summary>Whether the icon stays hidden afterwards.</summary>
        public bool SkipRestoreTrVisibleStatus;

        /// <summary>The factors by which the copy grows in the pop, in the flight and at the landing; null for 1.1, 1.2 and 0.</summary>
        public float[]? ScaleFactors;

        /// <summary>Seconds before the copy is made.</summary>
        public float Delay;

        /// <summary>Seconds between pop and flight.</summary>
        public float FlyDelay;

        /// <summary>Called with the new copy.</summary>
        public Action<Transform>? FuncOnSetup;

        /// <summary>Called after the pop.</summary>
        public Action? FuncOnBegin;

        /// <summary>Called once when the copy is gone, also when it could not fly or was cut off.</summary>
        public Action? FuncOnEnd;
    }

    /// <summary>Flies all icons at once. Ends when they have landed and the delay is over; they fly on if the caller is stopped.</summary>
    public static IEnumerator ItemFlyChore(List<ItemFlyData> flyDataList, float endDelay = 0)
    {
        var flights = new RewardFlights();
        flights.Setup(flyDataList, endDelay);
        while (flights.IsInitialized) yield return WaitFor.Update();
    }

    public static IEnumerator ItemFlyChore(ItemFlyData flyData, float endDelay = 0) => ItemFlyChore([flyData], endDelay);

    /// <summary>Lets a frozen counter show the balance again, when an icon has landed on it.</summary>
    public static void LetCounterFollow(ItemFlyType type)
    {
        if (type == ItemFlyType.Heart) EntitySystem.Get<HeartStatus>()?.SetTrackMode(isTrackMode: true);
        var landedOn = GetPlayerStatusTypefromItemFlyType(type);
        foreach (var counter in EntitySystem.Enumerable<BalanceStatus>())
            if (counter.StatusType == landedOn)
                counter.SetTrackMode(isTrackMode: true);
    }

    /// <param name="isTypeTest">Whether a name without a known type is expected, and not worth a warning.</param>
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
