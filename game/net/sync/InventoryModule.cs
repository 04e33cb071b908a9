namespace Varnok;

/// <summary>Holds the player's balances twice: as the game shows them, and as the server has confirmed them.</summary>
public class InventoryModule : Module
{
    /// <summary>Sent when the player gets a costume, just before it is added to the wardrobe.</summary>
    public class CostumeReceived : MessageBase
    {
        public CostumeItem CostumeItem;
    }

    /// <summary>The balances that the game shows and pays from. Only this inventory announces its changes.</summary>
    public Inventory Client { get; } = new();
    public Inventory Server { get; } = new();

    /// <summary>Returns the inventory of a new account, for scenes without a login.</summary>
    public static InventoryModule OfNewAccount()
    {
        var module = new InventoryModule { Client = { StageNumber = 1 } };
        module.Client.Set(FirstBalances.Items);
        return module;
    }

    public override void OnRegistered() => Client.IsNotifyingEnabled = true;

    public void CopyServerToClient() => Server.CopyTo(Client);

    /// <summary>Changes the server's inventory, and the client's by as much, as it may include unconfirmed changes.</summary>
    public void ChangeBoth(Action<Inventory> change)
    {
        var before = new Inventory();
        Server.CopyTo(before);
        change(Server);
        foreach (var type in ServerItemTypeUtil.Counted) Client[type] += Server[type] - before[type];
    }

    /// <summary>Adds the costumes among these items to the wardrobe, and saves it.</summary>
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
