namespace Varnok;

// The part of the bubble with its options: what it shows, where and how.
public partial class RewardBubble
{
    static readonly Dictionary<ServerItemType, ItemType> kindsOfServerItems = new()
    {
        [ServerItemType.Coin] = ItemType.Coin,
        [ServerItemType.CashCoin] = ItemType.Coin,
        [ServerItemType.FreeCoin] = ItemType.Coin,
        [ServerItemType.InfiniteHeart] = ItemType.InfiniteHeart,
        [ServerItemType.BoosterRocketAndButterfly] = ItemType.BoosterRocketAndButterfly,
        [ServerItemType.BoosterBomb] = ItemType.BoosterBomb,
        [ServerItemType.BoosterCube] = ItemType.BoosterCube,
        [ServerItemType.Eraser] = ItemType.Eraser,
        [ServerItemType.EventTicket] = ItemType.EventTicket,
        [ServerItemType.Scissors] = ItemType.Scissors,
        [ServerItemType.Hammer] = ItemType.Hammer,
        [ServerItemType.InfiniteBoosterRnB] = ItemType.InfiniteRocketAndButterfly,
        [ServerItemType.InfiniteBoosterBomb] = ItemType.InfiniteBomb,
        [ServerItemType.InfiniteBoosterCube] = ItemType.InfiniteCube,
    };

    /// <summary>The names of the nodes that show the items, in the order of <see cref="ItemType"/>.</summary>
    static readonly string[] viewNames =
    [
        "Coin", "Booster_0", "Booster_2", "Booster_1", "Bomb", "Booster_3", "Booster_4", "Booster_5", "Heart", "EventTicket",
        "InfiniteBooster_0", "InfiniteBooster_1", "InfiniteBooster_2", "Butterfly", "Turn",
    ];

    /// <summary>Whether the bubble lies above what it explains, or beside it.</summary>
    public enum Style { Upper, Side }

    /// <summary>The side of the bubble where its tip is.</summary>
    public enum TipDir { Left, Right }

    public enum ItemType
    {
        Coin, BoosterRocketAndButterfly, BoosterCube, BoosterBomb, Bomb, Eraser, Scissors, Hammer, InfiniteHeart, EventTicket,
        InfiniteRocketAndButterfly, InfiniteBomb, InfiniteCube, Butterfly, Turn,
    }

    /// <param name="Count">The number of items; minutes for an item that lasts a while.</param>
    public readonly record struct Item(ItemType Type, int Count);

    public class Option
    {
        public List<Item> Items = [];

        /// <summary>The place at which the tip points, in world units.</summary>
        public Vector3 Position;
        public Style Style;
        public TipDir TipDir;
        public float Scale = 1;
        public string Text = "";

        /// <summary>Adds the items of a reward to <see cref="Items"/>. What a bubble can't show is left out with a warning.</summary>
        public List<ServerItem>? RewardItems
        {
            set
            {
                foreach (var item in value ?? [])
                    if (kindsOfServerItems.TryGetValue(item.Type, out var kind)) Items.Add(new(kind, item.Count));
                    else LogSystem.Warning($"A reward bubble cannot show {item.Type}");
            }
        }
    }

    public static bool CanShow(ServerItemType type) => kindsOfServerItems.ContainsKey(type);

    public static bool IsTimeLimited(ItemType type) => type is ItemType.InfiniteHeart or >= ItemType.InfiniteRocketAndButterfly and <= ItemType.InfiniteCube;
}
