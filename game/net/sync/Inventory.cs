namespace Varnok;

/// <summary>The player's balances and next main stage. Amounts aren't checked: use <see cref="IsAffordable(ServerItem)"/>.</summary>
public class Inventory
{
    const ServerItemType ROCKET = ServerItemType.BoosterRocketAndButterfly;

    static readonly ItemUpdated itemUpdatedMsg = new();

    readonly Dictionary<ServerItemType, int> counts = ServerItemTypeUtil.Counted.ToDictionary(type => type, _ => 0);

    /// <summary>Sent when a balance has changed. The same object is sent each time, so handlers must not keep it.</summary>
    public class ItemUpdated : MessageBase
    {
        public ServerItemType Type;
        public int Value;
    }

    public bool IsNotifyingEnabled { get; set; }

    /// <summary>The main stage to play next. Its changes aren't announced.</summary>
    public int StageNumber { get; set; }

    public int Coin { get => this[ServerItemType.Coin]; set => this[ServerItemType.Coin] = value; }
    public int Star { get => this[ServerItemType.Star]; set => this[ServerItemType.Star] = value; }
    public int EventTicket { get => this[ServerItemType.EventTicket]; set => this[ServerItemType.EventTicket] = value; }
    public int BoosterRnB { get => this[ROCKET]; set => this[ROCKET] = value; }
    public int BoosterBomb { get => this[ServerItemType.BoosterBomb]; set => this[ServerItemType.BoosterBomb] = value; }
    public int BoosterCube { get => this[ServerItemType.BoosterCube]; set => this[ServerItemType.BoosterCube] = value; }
    public int Eraser { get => this[ServerItemType.Eraser]; set => this[ServerItemType.Eraser] = value; }
    public int Scissors { get => this[ServerItemType.Scissors]; set => this[ServerItemType.Scissors] = value; }
    public int Hammer { get => this[ServerItemType.Hammer]; set => this[ServerItemType.Hammer] = value; }
    public int SeasonCoin { get => this[ServerItemType.SeasonCoin]; set => this[ServerItemType.SeasonCoin] = value; }
    public int Mannequin { get => this[ServerItemType.Mannequin]; set => this[ServerItemType.Mannequin] = value; }

    /// <summary>The balance of one kind. A kind without a balance always has 0.</summary>
    public int this[ServerItemType type]
    {
        get => counts.GetValueOrDefault(type);
        set
        {
            if (!counts.TryGetValue(type, out var held) || held == value) return;
            counts[type] = value;
            Notify(type, value);
        }
    }

    public static int GetStackableItemCount(ServerItem item, ServerItemType type) => item.Type == type ? item.Count : 0;

    /// <summary>Returns the count of the first item of this kind; 0 without one.</summary>
    public static int GetStackableItemCount(List<ServerItem> items, ServerItemType type) => items.Find(item => item.Type == type)?.Count ?? 0;

    public void Notify(ServerItemType type, int value)
    {
        if (!IsNotifyingEnabled) return;
        itemUpdatedMsg.Type = type;
        itemUpdatedMsg.Value = value;
        itemUpdatedMsg.Dispatch();
    }

    public void Set(ServerItem item) => this[item.Type] = item.Count;

    /// <summary>Adds an item to the balances. Items with a time limit extend the player's time instead, in any inventory.</summary>
    public void Add(ServerItem item)
    {
        if (item.Type == ServerItemType.InfiniteHeart) Heart.AddInifiniteTime(TimeSpan.FromMinutes(item.Minute));
        else if (ServerItemTypeUtil.IsTimeLimited(item.Type)) InfiniteBooster.AddInfiniteTime(item.Type, TimeSpan.FromMinutes(item.Minute));
        else Change(item.Type, item.Count);
    }

    public void Remove(ServerItem item) => Change(item.Type, -(long)item.Count);

    public bool IsAffordable(ServerItem item) => counts.TryGetValue(item.Type, out var held) && held >= item.Count;

    public void Set(List<ServerItem>? items) => ForEach(items, Set);
    public void Add(List<ServerItem>? items) => ForEach(items, Add);
    public void Remove(List<ServerItem>? items) => ForEach(items, Remove);

    /// <summary>Checks each item separately: two items of the same kind aren't added up.</summary>
    public bool IsAffordable(List<ServerItem> items) => items.TrueForAll(IsAffordable);

    public void CopyTo(Inventory rhs)
    {
        foreach (var type in ServerItemTypeUtil.Counted) rhs[type] = this[type];
        rhs.StageNumber = StageNumber;
    }

    /// <summary>Handles lists from the server, where the list itself and its items may be null.</summary>
    static void ForEach(List<ServerItem>? items, Action<ServerItem> change)
    {
        foreach (var item in items ?? [])
            if (item != null)
                change(item);
    }

    /// <summary>Changes a balance. Bought and free coins, which only the server tells apart, are all coins here.</summary>
    void Change(ServerItemType type, long amount)
    {
        if (ServerItemTypeUtil.IsServerOnlyType(type)) type = ServerItemType.Coin;
        this[type] = int.CreateSaturating(this[type] + amount);
    }
}
