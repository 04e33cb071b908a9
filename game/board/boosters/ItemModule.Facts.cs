namespace Varnok;

// The part of the tools that knows each tool's item on the server, its price and when it is unlocked.
public partial class ItemModule
{
    /// <summary>Returns how many of this tool the player owns.</summary>
    public static int GetCount(ItemType itemType) => SyncResources.GetCount(ToServerItem(itemType));

    /// <summary>Whether the player may use the tool: the stage number has unlocked it, or this stage gives it for free.</summary>
    public static bool IsUnlocked(StagePlayInfo playInfo, ItemType itemType) =>
        itemType is ItemType.Eraser or ItemType.Scissors or ItemType.Hammer
        && (playInfo.HasSpecialty(FactsOf(itemType).Infinity) || SyncResources.StageNumber >= FactsOf(itemType).UnlockLevel);

    public static ItemType ToItemType(Bomb? bomb) => bomb switch
    {
        EraserBomb => ItemType.Eraser,
        ScissorsBomb => ItemType.Scissors,
        HammerBomb => ItemType.Hammer,
        _ => ItemType.Unknown
    };

    public static ServerItemType ToServerItem(ItemType itemType) => FactsOf(itemType).ServerItem;
    public static PurchaseKind ToPurchaseKind(ItemType itemType) => FactsOf(itemType).PurchaseKind;
    public static int ToPrice(ItemType itemType) => FactsOf(itemType).Price;

    static Facts FactsOf(ItemType itemType) => itemType switch
    {
        ItemType.Eraser => new(ServerItemType.Eraser, PurchaseKind.Eraser,
            BoosterOptions.EraserPrice, BoosterOptions.EraserUnlockLevel, StageSpecialty.InfinityEraser),
        ItemType.Scissors => new(ServerItemType.Scissors, PurchaseKind.Scissor,
            BoosterOptions.ScissorPrice, BoosterOptions.ScissorsUnlockLevel, StageSpecialty.InfinityScissors),
        ItemType.Hammer => new(ServerItemType.Hammer, PurchaseKind.Hammer,
            BoosterOptions.HammerPrice, BoosterOptions.HammerUnlockLevel, StageSpecialty.InfinityHammer),
        _ => throw new ArgumentOutOfRangeException(nameof(itemType))
    };

    readonly record struct Facts(ServerItemType ServerItem, PurchaseKind PurchaseKind, int Price, int UnlockLevel, StageSpecialty Infinity);
}
