namespace Varnok.Protocol;

/// <summary>Adds to a balance.</summary>
[ToServer]
public class DevAddItemReq : SuccessRequestBase
{
    public ServerItem? Item;

    [Reply] public List<ServerItem>? TotalItems;
}
