namespace Varnok;

/// <summary>Holds the balances twice: as the game shows them, and as the server last confirmed them. Both are empty before the first login.</summary>
public class InventoryModule : Module
{
    /// <summary>A costume was granted; it is collected right after this.</summary>
    public class CostumeReceived : MessageBase
    {
        public CostumeItem CostumeItem;
    }

    /// <summary>What the game shows and spends from; it alone announces its changes.</summary>
    public Inventory Client { get; } = new();
    public Inventory Server { get; } = new();

    /// <summary>For scenes without a login.</summary>
    public static InventoryModule OfNewAccount() => new() { Client = { StageNumber = 1, Coin = 2000, Mannequin = 1 } };

    public override void OnRegistered() => Client.IsNotifyingEnabled = true;

    public void CopyServerToClient() => Server.CopyTo(Client);

    /// <summary>Changes the server's copy, and the client's by as much: that one may be ahead by what is still on its way to the server.</summary>
    public void ChangeBoth(Action<Inventory> change)
    {
        var before = new Inventory();
        Server.CopyTo(before);
        change(Server);
        foreach (var type in Inventory.CountedTypes) Client[type] += Server[type] - before[type];
    }

    /// <summary>Collects the costumes among granted items, and saves at once.</summary>
    public void ReceiveCostumes(List<ServerItem>? items)
    {
        var keys = items?.Where(item => item?.Type == ServerItemType.Costume).Select(item => item.Desc ?? "").ToList() ?? [];
        foreach (var key in keys)
        {
            if (ReadKey(key) is not { } costume) continue;
            new CostumeReceived { CostumeItem = costume }.Dispatch();
            CostumeStorage.CollectCostumes.Add(costume);
        }
        if (keys.Count > 0) StorageModule.SaveNow<CostumeStorage>();
    }

    static CostumeItem? ReadKey(string key)
    {
        try
        {
            return CostumeItem.FromUniqueKey(key);
        }
        catch (ArgumentException problem)
        {
            LogSystem.Error($"The granted costume '{key}' is left out: {problem.Message}");
            return null;
        }
    }
}
