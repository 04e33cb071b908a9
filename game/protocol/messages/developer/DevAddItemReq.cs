namespace Varnok.Protocol;

/// <summary>Adds an item to a developer's account.</summary>
[ToServer]
public class DevAddItemReq : SuccessRequestBase
{
    public ServerItem? Item;

    [Reply] public List<ServerItem>? TotalItems;
}
