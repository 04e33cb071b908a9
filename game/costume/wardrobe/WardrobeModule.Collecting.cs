namespace Varnok;

// The part of the wardrobe that gives costumes to the player, at once or when the running scene has ended.
public partial class WardrobeModule
{
    readonly List<CostumeItem> collectReserveList = [];
    readonly List<ChangeReserveItem> changeReserveList = [];
    readonly Collected collectedMsg = new();

    /// <summary>A costume that a character will put on when the running scene has ended.</summary>
    public record struct ChangeReserveItem(CostumeItemType ItemType, string CharacterId, CostumeItem CostumeItem);

    /// <summary>Sent when the player has got costumes. Handlers must not keep the message, as it is reused.</summary>
    public class Collected : MessageBase
    {
        public readonly List<CostumeItem> CollectedItems = [];
    }

    /// <summary>Gives a costume to the player, unless the player owns it or it doesn't exist.</summary>
    /// <param name="checkSeen">True to mark the costume as seen, so that it isn't shown as new.</param>
    public void Collect(CostumeItem costumeItem, bool checkSeen) => Collect([costumeItem], checkSeen);

    public void Collect(List<CostumeItem> costumeItems, bool checkSeen)
    {
        var isAnyNew = false;
        foreach (var item in costumeItems) isAnyNew |= TryCollect(item, checkSeen);
        if (!isAnyNew) return;
        StorageModule.SaveNow<CostumeStorage>();
        collectedMsg.CollectedItems.Clear();
        collectedMsg.CollectedItems.AddRange(costumeItems);
        collectedMsg.Dispatch();
    }

    /// <summary>Gives a costume later, with <see cref="ExecuteReserves"/>. Queries "withReserved" count it as owned until then.</summary>
    public void ReserveCollect(CostumeItem costumeItem) => collectReserveList.Add(costumeItem);
    public void ReserveSet(CostumeItemType itemType, string characterId, CostumeItem costumeItem) => changeReserveList.Add(new(itemType, characterId, costumeItem));

    public void ExecuteReserves()
    {
        foreach (var item in collectReserveList) Collect(item, false);
        foreach (var change in changeReserveList) Set(change.ItemType, change.CharacterId, change.CostumeItem, false);
        ClearReserves();
    }

    bool TryCollect(CostumeItem item, bool checkSeen)
    {
        if (!IsValidCostume(item, true) || GetState(item, "", withReserved: false, withDefaultCostume: true) == CostumeState.Collected) return false;
        if (!CollectCostumes.Add(item)) return false;
        syncModule.BuyCostume(item.GetUniqueKey(), default);
        if (checkSeen) TryAddSeenCostume(item.CharacterId!, item);
        return true;
    }

    CostumeItem? FindReservedChange(CostumeItemType itemType, string characterId)
    {
        foreach (var change in changeReserveList)
            if (change.ItemType == itemType && change.CharacterId == characterId)
                return change.CostumeItem;
        return null;
    }

    void ClearReserves()
    {
        collectReserveList.Clear();
        changeReserveList.Clear();
    }

    [DevCommand("Varnok Resource", "의상 얻기")]
    void Dev_AddCostume() => Chore.Execute(DevQuestion.Ask("의상 KEY 입력", "", key =>
    {
        if (CostumeItem.ReadUniqueKey(key) is not { } item) EngineConsole.Error("Invalid UniqueKey: " + key);
        else if (IsValidCostume(item, true)) Collect(item, false);
    }));
}
